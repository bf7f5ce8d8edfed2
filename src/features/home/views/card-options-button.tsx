// The three dots at the end of a card's title.
import type { HomeCardProps, PlacedCard } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { IconActionButton } from '#core/ui/buttons/icon-label-button.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';

interface CardOptionsButtonProps extends HomeCardProps {
  /** Its settings leave something out. */
  isFiltered?: boolean;
}

/**
 * The options and the sheets they need are loaded at the first press, not with every card; later
 * presses find the module already there.
 */
const open = async (card: PlacedCard) => (await import('./card-options.ts')).openCardOptions(card);

/**
 * The filtered state is told twice, by colour and by a dot, and does not change what the button
 * opens.
 */
export function CardOptionsButton({ card, isFiltered = false }: CardOptionsButtonProps) {
  const t = useTexts();
  return (
    <span className="-me-9">
      <IconActionButton
        color={colorOf(isFiltered ? 'primary' : 'iconMuted')}
        icon="more_vert"
        label={t('گزینه‌های ویجت', 'Widget options', 'خيارات الودجت')}
        onPress={() => void open(card)}
        showDot={isFiltered}
      />
    </span>
  );
}
