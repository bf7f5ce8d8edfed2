// What a plan adds to the dues: each installment that is still open on a known day.
import type { DueEntry } from '#core/model/due.ts';
import { isReceivable } from '#core/model/installments/plan.ts';
import { buildInstallmentSchedule } from '#core/model/installments/schedule.ts';
import type { When } from '#core/model/jalali.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';

export const planPath = (id: string) => `/app/aghsat/${encodeURIComponent(id)}`;

export const duesOfPlan = (plan: Aghsat, today: When): readonly DueEntry[] =>
  buildInstallmentSchedule(plan, today).flatMap(({ left, dueDate }) =>
    left > 0 && dueDate
      ? [
          {
            kind: 'aghsat',
            id: plan.id,
            title: plan.title,
            date: dueDate,
            amount: left,
            currencyId: plan.currencyId,
            flow: isReceivable(plan) ? 'in' : 'out',
            opens: planPath(plan.id),
          } satisfies DueEntry,
        ]
      : [],
  );
