// What a plan adds to the dues: each installment that is still open on a known day.
import type { DueEntry } from '#core/model/due.ts';
import { duesOfPlan as openInstallments } from '#core/model/dues.ts';
import type { When } from '#core/model/jalali.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';

export const planPath = (id: string) => `/app/aghsat/${encodeURIComponent(id)}`;

export const duesOfPlan = (plan: Aghsat, today: When): readonly DueEntry[] =>
  openInstallments(plan, today).map((due) => ({ ...due, opens: planPath(plan.id) }));
