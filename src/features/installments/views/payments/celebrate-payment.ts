// What is said when a payment was recorded: that it was, that a quarter of the way is done, that the end is reached.
import { formatPercent } from '#core/model/format.ts';
import { installmentPaidRatio, isReceivable, isSettled } from '#core/model/installments/plan.ts';
import type { Texts } from '#core/model/language.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import { appStore } from '#core/state/app-store.ts';
import { localeControllerProvider, tr } from '#core/state/language.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { burstConfetti } from '#core/ui/motion/confetti.ts';
import { tick } from '#core/ui/theme/motion.ts';
import { crossedMilestone, type Milestone } from '../../logic/freedom.ts';
import { isFeatureVisible } from '../../logic/page-prefs.ts';
import type { PaidPlan } from '../../store/changes.ts';
import { installmentPagePrefsProvider } from '../../store/page-prefs.ts';
import { debtPlansProvider } from '../../store/plans.ts';
import { offerGoal } from './offer-goal.ts';

/**
 * Chooses what a person sees after a payment was recorded. celebratePayment compares the plan
 * before and after and takes the first case that fits: the plan has just become settled, a new
 * milestone was crossed, or neither, which gives a plain confirmation. Confetti belongs to the
 * first two. The highest milestone celebrated is kept for each plan in the key-value store, and
 * reading and writing it happens in newMilestone alone.
 */
export function milestoneText(t: Texts, milestone: Milestone): string {
  if (milestone === 25) return t('یک‌چهارم راه', 'a quarter of the way', 'ربع الطريق');
  if (milestone === 50) return t('نیمه‌راه', 'halfway', 'منتصف الطريق');
  return milestone === 75
    ? t('سه‌چهارم راه', 'three quarters of the way', 'ثلاثة أرباع الطريق')
    : t('آزادی', 'freedom', 'التحرر');
}

/** Each milestone of a plan is celebrated once, also when a payment was taken back and made again. */
function newMilestone({ before, after }: PaidPlan): Milestone | undefined {
  const store = appStore();
  // Money owed to the person has no milestones, and the preference can switch them off. Neither
  // keeps a settled plan from being celebrated, as that case is decided earlier.
  if (isReceivable(after) || !isFeatureVisible(store.get(installmentPagePrefsProvider), 'milestones')) return;
  const milestone = crossedMilestone(installmentPaidRatio(before), installmentPaidRatio(after));
  const preferences = store.get(kvStoreProvider);
  const key = `aghsat.milestoneCelebrated.${after.id}`;
  // The stored number is the highest reached so far. After 50 was celebrated, crossing 25 or 50
  // again gives nothing, while 75 still counts. A plan with no entry starts from 0.
  if (!milestone || (preferences.getInt(key) ?? 0) >= milestone) return;
  void preferences.setInt(key, milestone);
  return milestone;
}

/**
 * The plan itself counts as settled whatever the list says of it, so the answer does not depend on
 * the list already holding the payment.
 */
const isLastDebt = ({ id }: Aghsat) =>
  appStore()
    .get(debtPlansProvider)
    .every((plan) => plan.id === id || isSettled(plan));

/**
 * Receivables are told apart first, because isLastDebt looks at debts only: with all debts
 * settled, a returned loan would otherwise be announced as the end of the person's own debts.
 */
function settledWords(plan: Aghsat) {
  if (isReceivable(plan)) {
    return {
      title: tr('همه‌ی پولت برگشت 🎉', 'All of your money is back 🎉', 'عاد مالك كله 🎉'),
      subtitle: tr('آخرین قسط دریافت شد', 'The last installment is received', 'تم استلام القسط الأخير'),
    };
  }
  if (isLastDebt(plan)) {
    return {
      title: tr('بدهی اقساطی‌ات صفر شد! 🎉', 'You’re installment-debt free! 🎉', 'لا ديون أقساط عليك! 🎉'),
      subtitle: tr('همه‌ی وام‌ها تسویه شده‌اند', 'Every loan is settled', 'تمت تسوية كل القروض'),
    };
  }
  return {
    title: tr('تبریک! این وام تسویه شد 🎉', 'Congrats! This loan is settled 🎉', 'تهانينا! تم تسوية هذا القرض 🎉'),
    subtitle: tr('آخرین قسط پرداخت شد', 'The last installment is paid', 'تم دفع القسط الأخير'),
  };
}

export function celebratePayment(paid: PaidPlan) {
  const { before, after } = paid;
  // Both sides are needed: a payment recorded on a plan that was settled before does not celebrate
  // its end a second time.
  if (isSettled(after) && !isSettled(before)) {
    tick('medium');
    void burstConfetti();
    showToast({ kind: 'success', icon: 'celebration', ...settledWords(after) });
    // Only a paid debt frees money each month. The offer is not awaited, so the toast does not
    // depend on its outcome.
    if (!isReceivable(after)) void offerGoal(after);
    return;
  }
  const milestone = newMilestone(paid);
  if (!milestone) {
    const title = isReceivable(after)
      ? tr('دریافت ثبت شد', 'Receipt recorded', 'تم تسجيل الاستلام')
      : tr('پرداخت ثبت شد', 'Payment recorded', 'تم تسجيل الدفعة');
    showToast({ kind: 'success', icon: 'check_circle', title });
    return;
  }
  tick('medium');
  void burstConfetti();
  const label = milestoneText(tr, milestone);
  // The percentage is that of the milestone, not the exact share paid: a payment that crosses 25
  // and ends at 27 is told as 25 percent.
  const percent = formatPercent(milestone, appStore().get(localeControllerProvider));
  showToast({
    kind: 'success',
    icon: 'emoji_events',
    title: tr(`تبریک، رسیدی به ${label}!`, `Congrats, you reached ${label}!`, `مبروك، وصلت إلى ${label}!`),
    subtitle: tr(
      `${percent} این وام را پرداخت کرده‌ای`,
      `You’ve paid ${percent} of this loan`,
      `سددت ${percent} من هذا القرض`,
    ),
  });
}
