// An edit of a plan on which somebody paid while its form was open.
import { lateEdit } from '#core/model/edits.ts';
import { movedByPayments } from '#core/model/installments/monthly-purchase.ts';
import { planPaid } from '#core/model/installments/plan.ts';
import { Aghsat, AghsatShakhs } from '#core/model/records/aghsat.ts';

/** Payments made meanwhile stay, and so does the due date that they moved. */
export function lateEditOfPlan(edited: Aghsat, opened: Aghsat, now: Aghsat | undefined): Aghsat {
  const plan = lateEdit(Aghsat, edited, opened, now);
  if (!now?.aghsatShakhs || !edited.aghsatShakhs || !opened.aghsatShakhs) return plan;
  const moved = (terms: AghsatShakhs) => movedByPayments(terms, planPaid(opened), planPaid(now));
  const terms = lateEdit(AghsatShakhs, moved(edited.aghsatShakhs), moved(opened.aghsatShakhs), now.aghsatShakhs);
  return { ...plan, aghsatShakhs: terms };
}
