// "Not yet": what fell due stays due, and nobody asks about it for a while.
import { dayAsHeld } from '#core/model/day-number.ts';
import { type ObligationKind, obligationPaths } from '#core/model/enums.ts';
import { appStore } from '#core/state/app-store.ts';
import { hiddenQuestionsProvider, overdueKey } from '#core/state/hidden-questions.ts';
import { queueAction } from '#core/storage/index.ts';

export interface DueRecord {
  readonly kind: ObligationKind;
  readonly id: string;
  readonly due: string;
}

/** @param until in epoch milliseconds */
export async function putOff({ kind, id, due }: DueRecord, until: number) {
  await appStore().set(hiddenQuestionsProvider, overdueKey(kind, id, due), { until });
  const path = obligationPaths[kind];
  const answer = { answer: 'not_yet', dueDate: dayAsHeld(new Date(due).toISOString()) };
  await queueAction(path, id, `/${path}/confirm/${encodeURIComponent(id)}`, answer);
}
