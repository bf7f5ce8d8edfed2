// The plain rounded card: container of list rows, form sections and summaries.
import { type CSSProperties, type ReactNode, useId } from 'react';
import { Button } from 'react-aria-components/Button';
import { toneColors, useAccentTone } from '../theme/accent-tone.tsx';
import { tick } from '../theme/motion.ts';
import { colorOf, tintOf } from '../theme/palette.ts';

export type AppCardVariant = 'surface' | 'soft' | 'primary' | 'success' | 'warning' | 'danger';

const fills: Readonly<Record<AppCardVariant, string>> = {
  surface: colorOf('surface'),
  soft: colorOf('surfaceMuted'),
  primary: tintOf(colorOf('primary'), 10),
  success: colorOf('successSoft'),
  warning: colorOf('warningSoft'),
  danger: colorOf('dangerSoft'),
};

export interface AppCardProps {
  variant?: AppCardVariant;
  /** Inner padding as classes; 16 on every side without it. */
  padding?: string;
  selected?: boolean;
  /** Draws the soft shadow. */
  raised?: boolean;
  /** Makes the whole card a button; buttons inside it keep working. */
  onPress?: () => void;
  /** Names the button when the card's whole text would be too long to hear. */
  label?: string;
  /** The elements that name it, when others, such as a button of their own, shall not. */
  labelledBy?: string;
  id?: string;
  children: ReactNode;
}

export function AppCard({
  variant = 'surface',
  // With large text the room belongs to the words.
  padding = 'p-[min(1rem,20px)]',
  selected = false,
  raised = true,
  onPress,
  label,
  labelledBy,
  id,
  children,
}: AppCardProps) {
  const tone = useAccentTone();
  const contentId = useId();
  const style: CSSProperties = tone
    ? {
        background: toneColors.surface(tone),
        borderColor: tintOf(tone.content, selected ? 90 : 18),
        borderWidth: selected ? 1.4 : 1,
      }
    : {
        background: fills[variant],
        borderColor: colorOf(selected ? 'primary' : 'border'),
        borderWidth: selected ? 1.4 : 0.7,
      };
  const press = () => {
    tick();
    onPress?.();
  };
  return (
    <div
      id={id}
      className={`relative rounded-16 transition-[background,border-color,scale] has-[>[data-pressed]]:scale-[0.985] ${raised && !tone ? 'shadow-raised' : ''}`}
      style={style}
    >
      {onPress && (
        <Button
          aria-label={label}
          aria-labelledby={label ? undefined : (labelledBy ?? contentId)}
          aria-pressed={selected || undefined}
          onPress={press}
          className="absolute inset-0 rounded-16"
        />
      )}
      <div id={contentId} className={`relative ${onPress ? 'stretched-button-content' : ''} ${padding}`}>
        {children}
      </div>
    </div>
  );
}
