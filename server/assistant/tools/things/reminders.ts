// Of what the person wants to be reminded of: its day.
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import { Reminder } from '#core/model/records/reminder.ts';
import type { Question } from '../../question.ts';
import type { Saying } from './asked.ts';
import { type Fact, type Found, namedHere, saidWith } from './thing.ts';

/**
 * Answers only where one single reminder is meant and has a day; in other cases undefined is
 * returned.
 */
export function findReminder(question: Question, sayings: readonly Saying[]): Found | undefined {
  const { t, now, language, recordsOf } = question.basis;
  const { ids, pieces, isSure } = namedHere(question, 'reminder');
  // "تمدید بیمه کیه"
  const isRenewed = /تمدید/u.test(question.reading.text);
  // One matching id is not enough, because part of a name may belong to something else. Either the
  // name is sure, or the question speaks of renewing or of reminding.
  const one =
    ids.size === 1 && (isSure || isRenewed || saidWith(sayings, 'remind').length > 0)
      ? recordsOf('reminder', Reminder).find(({ id }) => ids.has(id))
      : undefined;
  if (!one?.at) return;
  const day = formatJalaliDateShort(one.at, now, language);
  const facts: readonly Fact[] = [
    [
      'when/ends/whenIs/whose/list/how ?when ?ends ?must ?may ?remind ?reminders !paid !bought !last !sum',
      () => t(`«${one.title}» ${day} است.`, `“${one.title}” is on ${day}.`, `«${one.title}» في ${day}.`),
    ],
  ];
  // The pieces that named the reminder are handed back as said, to show which words are accounted
  // for.
  return { things: [{ title: one.title, route: '/app/reminders', facts }], source: 'list_upcoming_dues', said: pieces };
}
