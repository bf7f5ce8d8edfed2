// Of a savings goal: what is in it, what is missing, how much a month, and the last that was put into it.
import { quantityText } from '#core/model/assets/quantity.ts';
import { formatPercent } from '#core/model/format.ts';
import { isReached } from '#core/model/goals/value.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import { AssetType } from '#core/model/records/asset-type.ts';
import { HadafVariz } from '#core/model/records/hadaf.ts';
import { goalsFor } from '#server/features/advice/goals.ts';
import { findType, sentType } from '#server/features/market/types.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Question } from '../../question.ts';
import type { Saying } from './asked.ts';
import { type Fact, type Found, namedHere, saidWith, type Thing } from './thing.ts';

function thingOf(basis: Basis, { goal, value }: ReturnType<typeof goalsFor>[number]): Thing {
  const { t, money, now, language, recordsOf, db, owner } = basis;
  const { onvan: title, id } = goal;
  const type = goal.vahedType === 'daraei' && goal.vahedId ? findType(db, owner, goal.vahedId) : undefined;
  const unit = type && AssetType.read(sentType(type)).unit;
  /** A goal of gold is told in grams, too. */
  const inUnit = (rials: number) => {
    const sum = money.ofRials(rials);
    const price = value.saved > 0 ? value.current / value.saved : 0;
    if (!unit || price <= 0) return sum;
    return `${quantityText(rials / price, { unit, decimals: 2 }, language)} (${sum})`;
  };
  const [saved, rest] = [inUnit(value.current), inUnit(value.remaining)];
  const last = recordsOf('hadaf-variz', HadafVariz)
    .filter(({ hadafId, noe }) => hadafId === id && noe !== 'bardasht')
    .toSorted((a, b) => Date.parse(b.tarikh) - Date.parse(a.tarikh))[0];
  const lastSum = last && inUnit(readAmount(last.meghdar) * readAmount(last.gheymatDarZaman));
  const lastDay = last && formatJalaliDateShort(last.tarikh, now, language);
  const monthly = readAmount(goal.mahaneBarname) * (goal.vahedType === 'toman' ? 10 : 1);
  const facts: readonly Fact[] = [
    [
      'last ?when ?paid ?saved ?came ?sum ?gave',
      () =>
        last &&
        t(
          `آخرین بار ${lastDay} برای «${title}» پول گذاشتی: ${lastSum}.`,
          `You last put money into “${title}” on ${lastDay}: ${lastSum}.`,
          `آخر مرة وضعت فيها مالًا في «${title}» كانت ${lastDay}: ${lastSum}.`,
        ),
    ],
    [
      'aMonth ?sum ?must ?may ?saved ?plan',
      () =>
        monthly > 0
          ? t(
              `برنامه‌ی «${title}» ماهی ${money.ofRials(monthly)} است.`,
              `The plan for “${title}” is ${money.ofRials(monthly)} a month.`,
              `خطة «${title}» هي ${money.ofRials(monthly)} شهريًا.`,
            )
          : undefined,
    ],
    [
      'share ?sum ?saved ?left',
      () =>
        t(
          `${formatPercent(value.progress * 100, language)} «${title}» جمع شده است.`,
          `${formatPercent(value.progress * 100, language)} of “${title}” is saved.`,
          `جُمع ${formatPercent(value.progress * 100, language)} من «${title}».`,
        ),
    ],
    [
      'left/may/must ?sum ?may ?must ?saved ?amount ?count !when !ends !aMonth !can !enough',
      () =>
        isReached(value)
          ? t(`به «${title}» رسیده‌ای.`, `You reached “${title}”.`, `لقد حققت «${title}».`)
          : t(`${rest} تا «${title}» مانده است.`, `${rest} is missing for “${title}”.`, `بقي ${rest} لـ«${title}».`),
    ],
    [
      'target ?sum ?count ?amount',
      () => {
        const target = inUnit(value.target);
        return t(`«${title}» ${target} است.`, `“${title}” takes ${target}.`, `«${title}» يحتاج ${target}.`);
      },
    ],
    [
      'saved/amount/count/sum ?sum ?amount ?saved ?count ?own !when !time',
      () =>
        t(
          `برای «${title}» ${saved} جمع شده و ${rest} مانده است.`,
          `${saved} is saved for “${title}”, ${rest} is missing.`,
          `جُمع ${saved} لـ«${title}» وبقي ${rest}.`,
        ),
    ],
  ];
  const price = { next: value.remaining, whole: value.remaining };
  return { title, route: `/app/hadaf/${encodeURIComponent(id)}`, facts, price };
}

export function findGoal(question: Question, sayings: readonly Saying[]): Found | undefined {
  const { basis } = question;
  const word = saidWith(sayings, 'goal');
  const { ids, pieces, isSure } = namedHere(question, 'goal');
  if (ids.size !== 1 || !(isSure || word.length > 0)) return;
  const known = goalsFor(basis, basis.now).find(({ goal, value }) => ids.has(goal.id) && value.isPriced);
  return (
    known && {
      things: [thingOf(basis, known)],
      source: 'list_savings_goals',
      said: [...word.flatMap(({ said }) => said), ...pieces],
    }
  );
}
