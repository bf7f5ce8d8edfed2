// The server asks before it does what takes something from many, or is far from what is known. With a yes the same is sent
// once more.

import { words } from '#core/model/words.ts';
import { type ApiResult, errorMessageOf, type RequestOptions } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { textsProvider, tr } from '#core/state/language.ts';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { notYet } from '#core/ui/messages/use-saving.ts';

/** "notYet" when the person would rather look again. */
export async function beingSure<T>(
  send: (options: Pick<RequestOptions, 'headers'>) => Promise<ApiResult<T>>,
): Promise<ApiResult<T> | typeof notYet> {
  const answer = await send({});
  if (answer.ok || answer.error.kind !== 'server' || answer.error.status !== 428) return answer;
  const isSure = await showConfirmSheet({
    title: tr('مطمئنی؟', 'Are you sure?', 'هل أنت متأكد؟'),
    message: errorMessageOf(appStore().get(textsProvider), answer.error),
    confirmLabel: tr(...words.save),
  });
  return isSure ? send({ headers: { 'x-sure': 'yes' } }) : notYet;
}
