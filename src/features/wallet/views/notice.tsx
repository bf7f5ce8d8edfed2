// A sentence about the state of the wallet, above what it is about.
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';

/**
 * Expects a sentence already in the reader's language, since it translates nothing itself. Only
 * the icon takes the warning colour; the text keeps the normal one.
 */
export const Notice = ({ icon, text }: { icon: IconName; text: string }) => (
  <AppCard padding="flex items-start gap-10 p-12" raised={false} variant="warning">
    <Icon className="mt-2 shrink-0 text-warning" name={icon} size={18} />
    <p className="text-body">{text}</p>
  </AppCard>
);

/**
 * Checks nothing itself: whoever mounts it decides, as the referral screen does when faal is
 * false.
 */
export function PausedNotice() {
  const t = useTexts();
  return (
    <Notice
      icon="pause_circle_outline"
      text={t(
        'برنامه‌ی دعوت فعلاً غیرفعال است. اعتبارت محفوظ می‌ماند.',
        'The referral programme is paused. Your existing credit is safe.',
        'برنامج الدعوات متوقف مؤقتًا. رصيدك الحالي محفوظ.',
      )}
    />
  );
}
