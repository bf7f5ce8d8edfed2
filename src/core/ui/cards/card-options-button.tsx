// The three dots at the end of a card's title on home.
import { useTexts } from '#core/state/language.ts';
import { IconActionButton } from '../buttons/icon-label-button.tsx';
import { colorOf } from '../theme/palette.ts';

interface CardOptionsButtonProps {
  onPress: () => void;
  /** Its settings leave something out. */
  isFiltered?: boolean;
}

export function CardOptionsButton({ onPress, isFiltered = false }: CardOptionsButtonProps) {
  const t = useTexts();
  return (
    <span className="-me-9">
      <IconActionButton
        color={colorOf(isFiltered ? 'primary' : 'iconMuted')}
        icon="more_vert"
        label={t('گزینه‌های ویجت', 'Widget options', 'خيارات الودجت')}
        onPress={onPress}
        showDot={isFiltered}
      />
    </span>
  );
}
