// What a device permission is for, what the app never does with it, and what happens without it.
import type { ReactNode } from 'react';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '../buttons/app-button.tsx';
import { ButtonPair } from '../buttons/button-pair.tsx';
import { Icon, type IconName } from '../icons/icon.tsx';
import { AppSheetFrame } from './sheet-frame.tsx';
import { useCloseSheet } from './sheets.ts';

/**
 * The texts arrive in the language they are to be shown in: the component prints them as they are
 * and sends only its own headings and button labels through `t`.
 */
export interface PermissionExplanation {
  readonly icon: IconName;
  readonly title: string;
  readonly body: string;
  /**
   * `title` is also the React key of its row, so two uses in one explanation must not share a
   * title. With an empty list the caption above still stands, with nothing under it.
   */
  readonly uses: readonly { readonly icon: IconName; readonly title: string; readonly body: string }[];
  /**
   * Each sentence is its own React key and must not occur twice.
   */
  readonly neverDone: readonly string[];
  readonly ifNo: string;
}

export interface PermissionExplainerSheetProps {
  explanation: PermissionExplanation;
  /**
   * Adds a note above the uses and changes nothing else: the same buttons appear and report the
   * same values.
   */
  declinedBefore: boolean;
  /** Without it there is nothing to decide. */
  onAnswer?: (accepted: boolean) => void;
}

/**
 * The two answer buttons only report `true` or `false` and leave the sheet open, so closing it is
 * up to whoever passes `onAnswer`. Nothing else here calls `onAnswer`: a sheet that goes away by
 * another path gives no answer, and a caller must not wait for the callback alone.
 */
export function PermissionExplainerSheet({ explanation, declinedBefore, onAnswer }: PermissionExplainerSheetProps) {
  const t = useTexts();
  const close = useCloseSheet();
  const { icon, title, body, uses, neverDone, ifNo } = explanation;
  // `onAnswer` decides this footer and the closing hint about the phone's own question together.
  // Without it there is one button, which closes the sheet with no result, and no hint, since no
  // question from the phone follows.
  const answers = onAnswer ? (
    <ButtonPair
      first={
        <AppButton
          fullWidth
          label={t('باشه، اجازه می‌دهم', 'OK, I allow it', 'حسنًا، أوافق')}
          onPress={() => onAnswer(true)}
        />
      }
      second={
        <AppButton
          fullWidth
          label={t('الان نه', 'Not now', 'ليس الآن')}
          onPress={() => onAnswer(false)}
          variant="ghost"
        />
      }
    />
  ) : (
    <AppButton fullWidth label={t('فهمیدم', 'Got it', 'فهمت')} onPress={() => close()} />
  );
  // The title goes in as `label` because the visible heading is the `h2` below the icon; passed as
  // `title` it would appear twice. As `footer`, the buttons stay apart from the long text in the
  // body.
  return (
    <AppSheetFrame footer={answers} label={title}>
      <div className="flex flex-col gap-12">
        <span className="mx-auto grid size-64 place-items-center rounded-full bg-primary-soft text-primary">
          <Icon name={icon} size={30} />
        </span>
        <h2 className="text-center text-title">{title}</h2>
        <p className="text-center text-body text-text-secondary">{body}</p>
        {declinedBefore && (
          <NoteBox className="bg-surface-muted text-text-secondary" icon="history">
            {t(
              'قبلاً این دسترسی را نداده‌ای. اگر نظرت عوض شده، همین‌جا می‌توانی دوباره تصمیم بگیری.',
              'You declined this before. If you have changed your mind, you can decide again here.',
              'رفضت هذا الإذن من قبل. إن غيّرت رأيك، يمكنك أن تقرر من جديد هنا.',
            )}
          </NoteBox>
        )}
        <Caption>
          {t('این دسترسی برای چه کاری است', 'What this permission is used for', 'لماذا نحتاج هذا الإذن')}
        </Caption>
        {uses.map((use) => (
          <div className="flex gap-12" key={use.title}>
            <span className="grid size-38 shrink-0 place-items-center rounded-12 bg-primary-soft text-primary">
              <Icon name={use.icon} size={20} />
            </span>
            <p className="text-caption text-text-secondary">
              <strong className="block text-text">{use.title}</strong>
              {use.body}
            </p>
          </div>
        ))}
        <Caption>{t('چه کارهایی انجام نمی‌شود', 'What is never done', 'ما لا نفعله أبدًا')}</Caption>
        <ul className="flex flex-col gap-10 rounded-16 bg-success-soft p-14">
          {neverDone.map((promise) => (
            <li className="flex gap-10 text-caption text-success" key={promise}>
              <Icon className="text-success" name="verified_user" size={18} />
              {promise}
            </li>
          ))}
        </ul>
        <Caption>{t('اگر ندهی چه می‌شود؟', 'What happens if you say no', 'ماذا يحدث إن رفضت؟')}</Caption>
        <NoteBox className="bg-info-soft text-info" icon="lightbulb_outline">
          {ifNo}
        </NoteBox>
        {onAnswer && (
          <p className="flex gap-10 text-caption text-text-secondary">
            <Icon name="phone_android" size={18} />
            {t(
              'بعد از این، خودِ گوشی هم یک بار می‌پرسد؛ همان‌جا «اجازه دادن» را بزن.',
              'Your phone will ask once more after this; tap “Allow” there too.',
              'سيسألك هاتفك مرة أخرى بعد هذا؛ اضغط «سماح» هناك أيضًا.',
            )}
          </p>
        )}
      </div>
    </AppSheetFrame>
  );
}

/**
 * An `h3`, so that screen readers find each section beneath the `h2` of the explanation.
 */
const Caption = ({ children }: { children: ReactNode }) => (
  <h3 className="pt-8 font-bold text-caption text-text-secondary">{children}</h3>
);

/**
 * The colours come from the caller through `className`, and the icon is given none of its own. The
 * children sit inside a `p`, so they must be text or inline elements; a `div` or a list in there
 * would be invalid HTML.
 */
const NoteBox = ({ className, icon, children }: { className: string; icon: IconName; children: ReactNode }) => (
  <p className={`flex gap-10 rounded-16 p-14 text-caption ${className}`}>
    <Icon name={icon} size={18} />
    {children}
  </p>
);
