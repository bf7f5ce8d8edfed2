// The three dots at the end of a card's title on home.
import type { Texts } from '#core/model/language.ts';
import { useTexts } from '#core/state/language.ts';
import { IconActionButton } from '../buttons/icon-label-button.tsx';
import { colorOf } from '../theme/palette.ts';

export const optionsText = (t: Texts, title: string) =>
  t(`گزینه‌های ${title}`, `Options of ${title}`, `خيارات ${title}`);

interface CardOptionsButtonProps {
  /** What the card is called. */
  title: string;
  onPress: () => void;
  /** Its settings leave something out. */
  isFiltered?: boolean;
}

export function CardOptionsButton({ title, onPress, isFiltered = false }: CardOptionsButtonProps) {
  const t = useTexts();
  return (
    <span className="-me-9">
      <IconActionButton
        color={colorOf(isFiltered ? 'primary' : 'iconMuted')}
        icon="more_vert"
        label={optionsText(t, title)}
        onPress={onPress}
        showDot={isFiltered}
      />
    </span>
  );
}
