// What people think of an answer.
import { atom } from 'jotai';
import { accepted, post } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import type { ChatMessage } from '#core/state/chat-sessions.ts';
import { tr } from '#core/state/language.ts';
import { showToast } from '#core/ui/messages/toast.tsx';

/**
 * Keeps each answer's rating in an atom and posts it to the server with the question and the
 * answer. The rating is set before the request has an outcome, and is taken back with a toast if
 * no request succeeds. A negative one may go out twice: bare at once, then again with the reasons.
 */
export interface WhatWasWrong {
  readonly reasons: readonly string[];
  readonly comment: string;
}

const ratings = atom<ReadonlyMap<string, 1 | -1>>(new Map());
/** By the ids of the answers. */
export const ratingsProvider = atom((get) => get(ratings));

const rated = (id: string, rating: 1 | -1 | null) =>
  appStore().set(ratings, (held) => {
    // Copied, because jotai tells its readers of a change only when the value is another object.
    const next = new Map(held);
    if (rating === null) next.delete(id);
    else next.set(id, rating);
    return next;
  });

async function send(message: ChatMessage, question: string, rating: 1 | -1, wrong?: WhatWasWrong) {
  const body = {
    rating,
    ...(message.turnId && { turnId: message.turnId }),
    reasons: wrong?.reasons ?? [],
    comment: wrong?.comment ?? '',
    question,
    answer: message.content,
    tools: message.sources ?? [],
    mode: 'stream',
    appVersion: '',
  };
  return (await post(accepted, '/assistant/feedback', body)).ok;
}

/** @param askWhy opens the sheet that asks what went wrong */
export async function rate(
  message: ChatMessage,
  question: string,
  rating: 1 | -1,
  askWhy: () => Promise<WhatWasWrong | undefined>,
) {
  const id = message.id!;
  rated(id, rating);
  // Not awaited yet: the rating is already under way while the sheet is open, so closing it
  // without reasons loses nothing.
  const isSent = send(message, question, rating);
  const wrong = rating < 0 ? await askWhy() : undefined;
  const isTold = wrong ? await send(message, question, rating, wrong) : await isSent;
  // One success of the two is enough to keep the rating.
  if (isTold || (await isSent)) return;
  rated(id, null);
  showToast({
    kind: 'danger',
    title: tr(
      'بازخورد فرستاده نشد؛ بعداً دوباره امتحان کن.',
      'Feedback wasn’t sent; try again later.',
      'لم تُرسَل الملاحظة؛ حاول لاحقًا.',
    ),
  });
}
