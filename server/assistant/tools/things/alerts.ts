// Of an alert: at what figure it speaks up, and whether there is one at all.
import { awaitedText } from '#core/model/alerts/wording.ts';
import { Hoshdar } from '#core/model/records/hoshdar.ts';
import { tradedName } from '#core/model/traded-names.ts';
import { watchedAt } from '#server/features/alerts/values.ts';
import type { Question } from '../../question.ts';
import type { Saying } from './asked.ts';
import { type Found, saidWith, type Thing } from './thing.ts';

/** Whatever else is said tells which one is meant: "دلار", "سوپر". */
export function findAlert(question: Question, sayings: readonly Saying[]): Found | undefined {
  // Gathers the active alerts that fit what was named and turns each into a sentence on when it
  // speaks up.
  const { basis, reading } = question;
  const { t, language, currency, db, owner, recordsOf, now } = basis;
  // Words for setting, recording, deleting or asking how want something done, not told, so they
  // are left to others.
  if (saidWith(sayings, 'alert').length === 0 || saidWith(sayings, 'set', 'record', 'delete', 'how').length > 0) return;
  // Ids of full and of partial matches count alike, so part of a name is enough to find its alert.
  const named = new Set(reading.pieces.flatMap(({ named: full, parts }) => [...full, ...parts].map(({ id }) => id)));
  const all = recordsOf('hoshdar', Hoshdar).filter(({ faal }) => faal);
  // With nothing named, every active alert is meant.
  const meant = named.size > 0 ? all.filter(({ marjaId }) => named.has(marjaId ?? '')) : all;
  const route = '/app/hoshdar';
  // Stands in when no alert fits, so a question about alerts still gets a reply that there is
  // none.
  const none: Thing = {
    title: t('هشدارها', 'Alerts', 'التنبيهات'),
    route,
    facts: [
      [
        'alert ?spending ?budget ?own ?list',
        () => t('هشداری برای آن نداری.', 'You have no alert for it.', 'لا تنبيه لديك لذلك.'),
      ],
    ],
  };
  const things = meant.map((alert): Thing => {
    const name = watchedAt(db, owner, alert.manba, alert.marjaId, now)?.name ?? '';
    // The wording is set into the middle of "You are told when …", so a leading "This" has to
    // become "this".
    const awaited = awaitedText(alert, tradedName(name, language), { t, language, currency }).replace(/^This/, 'this');
    return {
      title: alert.onvan,
      route,
      facts: [
        [
          'alert ?alert ?sum ?when ?if ?own ?list ?does ?spending ?budget ?price ?saved',
          () => t(`وقتی ${awaited}، خبرت می‌کنم.`, `You are told when ${awaited}.`, `أُخبرك عندما ${awaited}.`),
        ],
      ],
    };
  });
  return {
    things: things.length > 0 ? things : [none],
    source: 'get_market_prices',
    said: [...reading.pieces, ...reading.amounts, ...reading.counts],
  };
}
