// A tinted card that asks one question about the records it stands among.
import type { ReactNode } from 'react';
import { AppButton } from '#core/ui/app-button.tsx';
import { ButtonPair } from '#core/ui/button-pair.tsx';
import { Icon, type IconName } from '#core/ui/icon.tsx';
import { colorOf, tintOf } from '#core/ui/theme/palette.ts';

/**
 * Draws one question with two answers and, where wanted, a third. The component keeps no state:
 * each press goes straight to the caller's callback, and it is the caller who sets busy while an
 * answer is carried out. The look follows from danger alone, and children stand between the text
 * and the buttons.
 */
export interface OptionQuestionCardProps {
  id: string;
  icon: IconName;
  title: string;
  body: string;
  /** What the question is about. */
  children?: ReactNode;
  primaryLabel: string;
  primaryIcon?: IconName;
  onPrimary: () => void;
  secondaryLabel: string;
  onSecondary: () => void;
  /** A third answer, as a link. */
  extraLabel?: string;
  /**
   * Takes effect only together with extraLabel, because the label alone decides whether the third
   * button is drawn.
   */
  onExtra?: () => void;
  /** Something is wrong, not only open. */
  danger?: boolean;
  /** An answer is being carried out; no other is taken. */
  busy?: boolean;
}

export function OptionQuestionCard(props: OptionQuestionCardProps) {
  // Both flags are false when left out. While busy is true the first button shows that it is
  // loading, and the second and third are disabled.
  const { id, icon, title, body, children, danger = false, busy = false } = props;
  // The whole card is tinted from this one colour: tintOf gets 6 for the background, 30 for the
  // border and 14 for the square behind the icon, while the icon itself takes the colour untinted.
  const color = colorOf(danger ? 'danger' : 'primary');
  return (
    <section
      className="flex flex-col gap-12 rounded-16 border p-14"
      id={id}
      style={{ background: tintOf(color, 6), borderColor: tintOf(color, 30) }}
    >
      <header className="flex items-start gap-10">
        <span
          className="grid size-34 shrink-0 place-items-center rounded-12"
          style={{ background: tintOf(color, 14), color }}
        >
          <Icon name={icon} size={20} />
        </span>
        <div className="flex min-w-0 grow flex-col gap-3">
          <h3 className="text-body font-bold">{title}</h3>
          <p className="text-caption text-text-secondary">{body}</p>
        </div>
      </header>
      {children}
      <ButtonPair
        first={
          <AppButton
            fullWidth
            icon={props.primaryIcon}
            id="oq-primary"
            label={props.primaryLabel}
            loading={busy}
            onPress={props.onPrimary}
            size="sm"
          />
        }
        second={
          <AppButton
            disabled={busy}
            fullWidth
            id="oq-secondary"
            label={props.secondaryLabel}
            onPress={props.onSecondary}
            size="sm"
            variant="light"
          />
        }
      />
      {props.extraLabel && (
        <div>
          <AppButton
            disabled={busy}
            id="oq-extra"
            label={props.extraLabel}
            onPress={props.onExtra}
            size="xs"
            variant="link"
          />
        </div>
      )}
    </section>
  );
}
