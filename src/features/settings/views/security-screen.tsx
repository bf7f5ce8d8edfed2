// What protects the account: the password, the fingerprint, and the list of devices that are signed in.
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { Button } from 'react-aria-components/Button';
import { pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { GroupedListCard } from '#core/ui/lists/grouped-list-card.tsx';
import { guideToolbarAction } from '#core/ui/pages/header-actions.tsx';
import { PageTopBar } from '#core/ui/pages/page-top-bar.tsx';
import { showForgotPasswordSheet } from '#features/sign-in/index.ts';
import { fingerprintHintProvider, hasFingerprintProvider } from '../store/fingerprint.ts';
import { openFingerprintIntroduction } from './fingerprint-introduction.tsx';
import { openFingerprintSheet } from './fingerprint-sheet.tsx';
import { openPasswordForm } from './password-form.tsx';

/**
 * Each row leads elsewhere, to a form, a sheet or the route of the sessions, and this screen
 * changes nothing itself. What it shows of the fingerprint comes from two atoms, so the chip and
 * the hint follow when those change.
 */
export function SecurityScreen() {
  const t = useTexts();
  // The signed-in user may be absent, and the forgotten-password sheet then gets an empty string
  // in place of a mobile number.
  const user = useAtomValue(signedInUserProvider);
  // Has three values: undefined means that the answer is not known, so no chip is shown and the
  // row falls back to the arrow, while false is a real answer and shows “Off”. Testing for truth
  // instead would hide the chip from people who have it turned off.
  const hasFingerprint = useAtomValue(hasFingerprintProvider);
  // Adds the hint as a child of the fingerprint row, below its texts. The chip at the end depends
  // on the other atom, so both can stand in the row together.
  const isHinted = useAtomValue(fingerprintHintProvider);
  return (
    <div className="min-h-full px-16 pb-safe-24">
      <PageTopBar
        actions={[guideToolbarAction(t, 'profile-security')]}
        title={t('امنیت و ورود', 'Security & login', 'الأمان وتسجيل الدخول')}
      />
      <GroupedListCard>
        <SecurityRow
          icon="lock_outline"
          note={t('به‌روزرسانی رمز حساب', 'Update your account password', 'تحديث كلمة مرور حسابك')}
          onPress={openPasswordForm}
          title={t('تغییر رمز عبور', 'Change password', 'تغيير كلمة المرور')}
        />
        <SecurityRow
          icon="password"
          note={t('بازیابی رمز با کد پیامکی', 'Reset your password via SMS code', 'استعادة كلمة المرور برمز رسالة')}
          onPress={() => void showForgotPasswordSheet(user?.mobile ?? '', true)}
          title={t('فراموشی رمز عبور', 'Forgot password', 'نسيت كلمة المرور')}
        />
        <SecurityRow
          icon="fingerprint"
          note={t('ورود با اثر انگشت یا چهره', 'Sign in with fingerprint or face', 'تسجيل الدخول بالبصمة أو الوجه')}
          onPress={openFingerprintSheet}
          title={t('ورود بیومتریک', 'Biometric login', 'تسجيل الدخول البيومتري')}
          trailing={hasFingerprint !== undefined && <FingerprintChip isOn={hasFingerprint} />}
        >
          {isHinted && <FingerprintHint />}
        </SecurityRow>
        <SecurityRow
          icon="devices"
          note={t('دستگاه‌های واردشده', 'Signed-in devices', 'الأجهزة المسجّلة')}
          onPress={() => void pushRoute('/app/sessions')}
          title={t('جلسه‌های فعال', 'Active sessions', 'الجلسات النشطة')}
        />
      </GroupedListCard>
    </div>
  );
}

/**
 * What the screen hands to each row. The title does double work: it is shown, and it is also the
 * accessible name of the button that covers the row.
 */
interface SecurityRowProps {
  icon: IconName;
  title: string;
  note: string;
  onPress: () => void;
  /**
   * Takes the place of the arrow at the end of the row. A falsy value counts as absent, which lets
   * the caller write a condition that yields false and still get the arrow.
   */
  trailing?: ReactNode;
  /** Stands below the texts. */
  children?: ReactNode;
}

/**
 * The button is an empty layer across the whole row and the content is its sibling, drawn over it
 * because it comes later and is positioned too. This is what allows a row to hold a second button,
 * such as the fingerprint hint: a button inside a button is invalid HTML and confuses screen
 * readers. As the layer has no text of its own, it needs the aria-label. The text column starts at
 * 9rem, so with large text a chip wraps below it and does not squeeze it.
 */
const SecurityRow = ({ icon, title, note, onPress, trailing, children }: SecurityRowProps) => (
  <div className="capped-growth relative">
    <Button
      aria-label={title}
      className="absolute inset-0 transition-colors data-pressed:bg-surface-muted"
      onPress={onPress}
    />
    <div className="stretched-button-content relative flex items-center gap-14 px-16 py-14">
      <Icon className="text-icon-muted" name={icon} size={22} />
      <div className="flex min-w-0 grow flex-wrap items-center gap-x-14 gap-y-8">
        <div className="min-w-0 grow basis-[9rem]">
          <p className="text-body-large font-semibold">{title}</p>
          <p className="text-caption text-text-muted">{note}</p>
          {children}
        </div>
        {trailing}
      </div>
      {!trailing && <Icon className="text-icon-muted" name="chevron_right" size={18} />}
    </div>
  </div>
);

/**
 * Knows only on and off; the unknown state has to be caught by the caller, which leaves the chip
 * out.
 */
function FingerprintChip({ isOn }: { isOn: boolean }) {
  const t = useTexts();
  return (
    <StatusChip
      label={isOn ? t('فعال', 'On', 'مفعّل') : t('غیرفعال', 'Off', 'معطّل')}
      variant={isOn ? 'success' : 'neutral'}
    />
  );
}

/**
 * A press target of its own within the row: it opens the introduction, while the rest of the row
 * opens the fingerprint sheet. It has to stay in the content layer and never move inside the row's
 * own button.
 */
function FingerprintHint() {
  const t = useTexts();
  return (
    <Button
      className="mt-8 inline-flex min-h-32 items-center gap-6 rounded-full bg-info-soft px-12 text-label-medium font-bold text-info"
      onPress={openFingerprintIntroduction}
    >
      <Icon name="fingerprint" size={16} />
      {t('فعال‌سازیِ قفل با اثر انگشت', 'Turn on fingerprint lock', 'تفعيل القفل بالبصمة')}
    </Button>
  );
}
