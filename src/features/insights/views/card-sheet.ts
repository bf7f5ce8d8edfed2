// "What was this card transfer?" Asked once for each card: the answer holds for all transfers to it.
import { insightsProvider } from '#core/live/insights.ts';
import type { C2cLabel } from '#core/model/enums.ts';
import { cardPaidTo } from '#core/model/insights/card-transfers.ts';
import { withoutDestination } from '#core/model/insights/report.ts';
import { accepted, post } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { collections, requestSync } from '#core/storage/index.ts';
import { showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import { showToast } from '#core/ui/messages/toast.tsx';

export async function askWhatCardIs(destination: string) {
  const store = appStore();
  // The answer also changes transfers of earlier months, of which the server has not told here.
  const count = store
    .get(collections.transaction.listProvider)
    ?.filter((transaction) => cardPaidTo(transaction) === destination).length;
  // A number keeps its order also among words that run from right to left.
  const card = `\u200e${destination}\u200e`;
  const times = count && count > 1 ? tr(` (${count} تراکنش)`, ` (${count} transactions)`, ` (${count} معاملات)`) : '';
  const label = await showActionSheet<C2cLabel>({
    title: tr('این کارت‌به‌کارت چی بود؟', 'What was this card transfer?', 'ما هذا التحويل بالبطاقة؟'),
    message: tr(
      `مقصد ${card}${times} — از این به بعد برای همین مقصد هم همین حساب می‌شه`,
      `Destination ${card}${times} — this will apply to this destination from now on`,
      `الوجهة ${card}${times} — سيُطبَّق هذا على هذه الوجهة من الآن فصاعدًا`,
    ),
    options: [
      {
        key: 'self',
        icon: 'swap_horiz',
        label: tr('به خودم', 'To myself', 'إلى نفسي'),
        subtitle: tr(
          'انتقال بینِ حساب‌های خودت؛ خرج حساب نمی‌شود',
          'A transfer between your own accounts — not counted as spending',
          'تحويل بين حساباتك الخاصة؛ لا يُحتسب إنفاقًا',
        ),
      },
      {
        key: 'expense',
        icon: 'south_west',
        label: tr('خرج', 'Expense', 'مصروف'),
        subtitle: tr(
          'پرداختِ واقعی به کس یا جای دیگر',
          'A real payment to someone or somewhere else',
          'دفعة حقيقية لشخص أو جهة أخرى',
        ),
      },
      {
        key: 'dong',
        icon: 'groups',
        label: tr('دنگ', 'Dong (shared expense)', 'دنغ (مصروف مشترك)'),
        subtitle: tr('سهمِ تو در یک هزینه‌ی مشترک', 'Your share of a shared expense', 'حصتك في مصروف مشترك'),
      },
    ],
  });
  if (!label) return;
  const answer = await post(accepted, '/insights/c2c-label', { destination, label });
  if (!answer.ok) {
    showToast({ kind: 'danger', title: tr('برچسب ذخیره نشد', 'Couldn’t save the label', 'تعذّر حفظ التصنيف') });
    return;
  }
  showToast({
    kind: 'success',
    title: tr('برچسبِ کارت‌به‌کارت ذخیره شد', 'Card-transfer label saved', 'تم حفظ تصنيف التحويل بالبطاقة'),
  });
  const { value } = store.get(insightsProvider);
  if (value?.report) {
    await store.set(insightsProvider, {
      value: { ...value, report: withoutDestination(value.report, destination) },
    });
  }
  // The server leaves what was moved to an own card out of reports.
  requestSync();
  await store.set(insightsProvider, 'now');
}
