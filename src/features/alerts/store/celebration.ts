// A number that the person hoped for was reached: that is celebrated once.

import type { Hoshdar } from '#core/model/records/hoshdar.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { joinedSet, prefAtom } from '#core/state/preferences.ts';
import { todayProvider } from '#core/state/today.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { burstConfetti } from '#core/ui/motion/confetti.ts';
import { goodNewsOf } from '../logic/celebration.ts';

/**
 * Holds entries of the form id:count, so an alert that rings again has a new entry and can be
 * celebrated again.
 */
const celebratedProvider = prefAtom('hoshdar.celebrated', joinedSet, new Set());

/**
 * Safe to call with undefined while alerts are still being read: the empty default yields no news,
 * and the stored set stays untouched.
 */
export function celebrateGoodNews(alerts: readonly Hoshdar[] = []) {
  const { get, set } = appStore();
  const celebrated = get(celebratedProvider);
  const news = goodNewsOf(alerts, get(todayProvider));
  // With news "a:2" and "b:1" and "a:2" already stored, the count is 1.
  const count = news.filter((entry) => !celebrated.has(entry)).length;
  if (count === 0) return;
  // Replaces the set instead of adding to it, so entries that are no longer news drop out and it
  // doesn't keep growing. Stored before anything is shown, so a following call finds nothing new.
  set(celebratedProvider, new Set(news.toSorted()));
  void burstConfetti();
  showToast({
    kind: 'success',
    icon: 'notifications_active',
    title: tr('به عددی که می‌خواستی رسید', 'It hit your number', 'بلغ الرقم الذي أردته'),
    subtitle: tr(
      `${count} هشدار خوشحال‌کننده برقرار شد`,
      `${count} alerts with good news`,
      `تنبيهات سارّة تحققت: ${count}`,
    ),
  });
}
