// The greeting while the session is being set up.
import type { Texts } from '#core/model/language.ts';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';

/**
 * Both an undefined and an empty name lead to the greeting without one, so no text is left with a
 * gap where the name would stand.
 */
export function welcomeTextOf(t: Texts, isNew: boolean, name = ''): string {
  if (isNew) {
    return name
      ? t(`${name} جان، به وارنو خوش اومدی`, `${name}, welcome to Varnu`, `${name}، أهلًا بك في وارنو`)
      : t('به وارنو خوش اومدی', 'Welcome to Varnu', 'أهلًا بك في وارنو');
  }
  return name
    ? t(`سلام ${name}، خوش اومدی`, `Hi ${name}, welcome back`, `مرحبًا ${name}، أهلًا بعودتك`)
    : t('خوش آمدید', 'Welcome back', 'مرحبًا بعودتك');
}

/**
 * The mark appears at once, the greeting after 160 ms and the line below it after 240 ms;
 * `backwards` holds both texts at their first keyframe until then, or they would flash up before
 * moving. The status role lets screen readers announce the step without taking the focus.
 */
export function WelcomeStep({ name, isNew }: { name?: string | undefined; isNew: boolean }) {
  const t = useTexts();
  return (
    <div className="flex flex-col items-center gap-12 py-24 text-center" role="status">
      <span className="mb-8 grid size-72 animate-[sign-in-pop_360ms_var(--ease-overshoot)] place-items-center rounded-full bg-success-soft text-success">
        <Icon name="check" size={40} />
      </span>
      <p className="animate-[sign-in-step_300ms_160ms_backwards] font-bold text-title">
        {welcomeTextOf(t, isNew, name)}
      </p>
      <p className="animate-[sign-in-step_300ms_240ms_backwards] text-body text-text-muted">
        {t('در حال آماده‌سازی حسابت…', 'Preparing your account…', 'جارٍ تجهيز حسابك…')}
      </p>
    </div>
  );
}
