// What a person does with alerts.
import { lateEdit } from '#core/model/edits.ts';
import { Hoshdar } from '#core/model/records/hoshdar.ts';
import { currencyScaleProvider } from '#core/money/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { collections, laterDeletion } from '#core/storage/index.ts';
import { tick } from '#core/ui/theme/motion.ts';
import { type AlertForm, alertOfForm } from '../logic/alert-form.ts';

const alerts = collections.hoshdar;

/** Rials in one unit of the money in which the person thinks. */
export const moneyScale = (): number => appStore().get(currencyScaleProvider)?.factor ?? 1;

/** Gives the saved alert. What the server noted about it meanwhile stays. */
export async function saveAlert(form: AlertForm, id: string, opened: Hoshdar | undefined): Promise<Hoshdar> {
  const edited = alertOfForm(form, id, moneyScale(), opened);
  if (!opened) {
    await alerts.create(edited);
    return edited;
  }
  // It may have rung and switched itself off while the form was open.
  const alert = { ...lateEdit(Hoshdar, edited, opened, await alerts.find(id)), faal: true };
  await alerts.save(alert);
  return alert;
}

export async function switchAlert({ id }: Hoshdar) {
  tick('medium');
  const held = await alerts.find(id);
  if (held) await alerts.save({ ...held, faal: !held.faal });
}

export const alertDeletion = ({ id }: Hoshdar) => laterDeletion(['remove', 'hoshdar', [id]]);
export const removeAlert = ({ id }: Hoshdar) => alerts.remove(id);
