// What every card that asks something consists of: an icon beside the question, what it is about, and two answers.
import type { ReactNode } from 'react';
import { AppButton } from '../buttons/app-button.tsx';
import { ButtonPair } from '../buttons/button-pair.tsx';
import { Icon, type IconName } from '../icons/icon.tsx';
import { colorOf, tintOf } from '../theme/palette.ts';

export interface QuestionAnswers {
  primaryLabel: string;
  primaryIcon?: IconName;
  /** Without it the first answer cannot be given yet. */
  onPrimary?: () => void;
  secondaryLabel: string;
  /**
   * Required, unlike `onPrimary`: a question can always be turned down, except while `busy`.
   */
  onSecondary: () => void;
}

export interface QuestionLayoutProps extends QuestionAnswers {
  icon: IconName;
  title: string;
  body: string;
  children?: ReactNode;
  /**
   * Used twice: as it is for the icon, and tinted for the ground behind it. The primary colour
   * without it.
   */
  color?: string;
  /** An answer is being carried out; no other is taken. */
  busy?: boolean;
  /** A card of its own, or a part of the card of a record. */
  look: 'card' | 'part';
}

/**
 * All that differs between the two looks: class names for the parts, and numbers handed to
 * `tintOf` and `Icon`. The markup itself is the same for both.
 */
interface QuestionLook {
  readonly header: string;
  readonly tint: number;
  readonly iconSize: number;
  readonly texts: string;
  readonly title: string;
  readonly body: string;
  /**
   * Left empty, both buttons go without an id.
   */
  readonly ids: { readonly primary?: string; readonly secondary?: string };
}

/**
 * The `Record` type demands an entry for each look, so a third one needs its name here and in
 * `QuestionLayoutProps`, and the compiler reports a missing entry.
 */
const looks: Readonly<Record<'card' | 'part', QuestionLook>> = {
  card: {
    header: 'items-center',
    tint: 10,
    iconSize: 18,
    texts: 'gap-2',
    title: 'text-title-small font-extrabold',
    body: 'text-text-muted',
    ids: {},
  },
  part: {
    header: 'items-start',
    tint: 14,
    iconSize: 20,
    texts: 'gap-3',
    title: 'text-body font-bold',
    body: 'text-text-secondary',
    ids: { primary: 'oq-primary', secondary: 'oq-secondary' },
  },
};

/**
 * `children` come between the question and its answers. While `busy`, the first button shows the
 * loading state and the second is disabled, whichever of the two was pressed. The labels and
 * handlers are read straight from `props`, because only the first button may lack a handler.
 */
export function QuestionLayout(props: QuestionLayoutProps) {
  const { icon, title, body, children, color = colorOf('primary'), busy = false } = props;
  // From here on `look` is the table's entry, no longer the name that came in.
  const look = looks[props.look];
  return (
    <>
      <header className={`capped-growth flex flex-wrap gap-10 ${look.header}`}>
        <span
          className="grid size-34 shrink-0 place-items-center rounded-12"
          style={{ background: tintOf(color, look.tint), color }}
        >
          <Icon name={icon} size={look.iconSize} />
        </span>
        <div className={`flex whole-words basis-[9rem] flex-col ${look.texts}`}>
          <h2 className={look.title}>{title}</h2>
          <p className={`text-caption ${look.body}`}>{body}</p>
        </div>
      </header>
      {children}
      <ButtonPair
        first={
          <AppButton
            fullWidth
            icon={props.primaryIcon}
            id={look.ids.primary}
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
            id={look.ids.secondary}
            label={props.secondaryLabel}
            onPress={props.onSecondary}
            size="sm"
            variant="light"
          />
        }
      />
    </>
  );
}
