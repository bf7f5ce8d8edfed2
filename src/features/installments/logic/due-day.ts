// What the phone says at nine o'clock on the day of an installment.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { buildInstallmentSchedule } from '#core/model/installments/schedule.ts';
import { isoDateText, type When } from '#core/model/jalali.ts';
import type { Texts } from '#core/model/language.ts';
import type { MoneyWriter } from '#core/model/money-writer.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import { words } from '#core/model/words.ts';
import type { PlannedNotification } from '#core/platform/notifications.ts';
import { planPath } from './dues.ts';

const hour = '09:00';

/** Of the next installment of a bank's plan that is not late yet: late ones are told by the server. */
export function dueDayNotification(
  plan: Aghsat,
  today: When,
  t: Texts,
  money: MoneyWriter,
): readonly PlannedNotification[] {
  const next = buildInstallmentSchedule(plan, today).find(
    ({ left, dueDate }) => left > 0 && dueDate && dayNumber(dueDate) >= dayNumber(today),
  );
  if (!plan.aghsatBanki?.enableReminder || !next?.dueDate) return [];
  const due = isoDateText(next.dueDate);
  const name = plan.title.trim() || t(...words.untitled);
  const amount = money.own(next.left, plan.currencyId);
  const page = planPath(plan.id);
  return [
    {
      id: `aghsat ${plan.id}`,
      kind: 'aghsat.due',
      title: t(`امروز سررسید قسط «${name}» است`, `Installment for “${name}” is due today`, `قسط «${name}» مستحق اليوم`),
      body: t(
        `${amount}؛ اگر پرداختش کردی، با یک لمس ثبتش کن.`,
        `${amount}. Paid it? Record it with one tap.`,
        `${amount}. هل دفعته؟ سجّله بلمسة واحدة.`,
      ),
      link: page,
      buttons: [
        { label: t('پرداخت شد', 'Paid', 'تم الدفع'), link: `${page}?pay=1&due=${due}` },
        { label: t('فردا یادم بینداز', 'Remind me tomorrow', 'ذكّرني غدًا') },
      ],
      at: startOfDay(next.dueDate).setHours(Number.parseInt(hour, 10)),
      backAt: hour,
      // The next day "today" would be wrong.
      until: +startOfDay(next.dueDate, 1) - 1,
      // The server leaves the day to the phone, which may have been opened late.
      evenLate: true,
    },
  ];
}
