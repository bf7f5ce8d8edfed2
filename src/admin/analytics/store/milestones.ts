// The office celebrates once on each device when there are 500 users, 1,000 and so on.
import { inSentence } from '#core/model/format.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { prefAtom, wholeNumber } from '#core/state/preferences.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { burstConfetti } from '#core/ui/motion/confetti.ts';

const milestones = [100, 500, 1000, 5000, 10_000, 50_000, 100_000, 500_000, 1_000_000];
/** 0 before the first look, which only notes where the office stands. */
const reachedProvider = prefAtom('analytics.milestone', wholeNumber, 0);

export function noteMilestone(users: number) {
  const { get, set } = appStore();
  const [reached, highest] = [get(reachedProvider), milestones.findLast((count) => count <= users)];
  if (!highest || highest <= reached) return;
  set(reachedProvider, highest);
  if (reached === 0) return;
  const count = inSentence(highest);
  void burstConfetti();
  showToast({
    icon: 'celebration',
    kind: 'success',
    title: tr(`به ${count} کاربر رسیدیم`, `We reached ${count} users`, `وصلنا إلى ${count} مستخدم`),
  });
}
