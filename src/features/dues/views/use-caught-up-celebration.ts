// "All caught up!", once a day.
import { useAtom, useAtomValue } from 'jotai';
import { useEffect } from 'react';
import { useTexts } from '#core/state/language.ts';
import { plainText, prefAtom } from '#core/state/preferences.ts';
import { todayProvider } from '#core/state/today.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { burstConfetti } from '#core/ui/motion/confetti.ts';
import { dayText } from '../logic/day-text.ts';
import { isCaughtUpProvider } from '../store/dues.ts';

/**
 * Keeps the day of the last celebration among the preferences, as plain text in the form that
 * dayText gives, so that it can be compared with today directly.
 */
const celebratedOnProvider = prefAtom('calendar.celebratedOn', plainText, '');

export function useCaughtUpCelebration() {
  const t = useTexts();
  const today = dayText(useAtomValue(todayProvider));
  const isCaughtUp = useAtomValue(isCaughtUpProvider);
  const [celebratedOn, setCelebratedOn] = useAtom(celebratedOnProvider);
  // Becomes true again on a later day if the dues are still caught up, but not a second time on
  // the same day.
  const isDue = isCaughtUp && celebratedOn !== today;
  useEffect(() => {
    if (!isDue) return;
    // The day is noted before the confetti and the toast. This makes isDue false on the next
    // render, so a later change of t or another mount on that day does not repeat them.
    setCelebratedOn(today);
    void burstConfetti();
    showToast({
      kind: 'success',
      icon: 'verified',
      title: t('همه‌چیز سر وقت است!', 'All caught up!', 'كل شيء في موعده!'),
      subtitle: t('سررسیدِ عقب‌افتاده نداری', 'You have no overdue dues', 'لا استحقاقات متأخرة لديك'),
    });
  }, [isDue, today, setCelebratedOn, t]);
}
