// What somebody said, put beside the names and times of their household: amounts, days, and what the words are after.
import type { FactBundle } from '#core/model/entity-ref.ts';
import { localizedDigits } from '#core/model/format.ts';
import { isHomeCurrency, tomanCurrencyId } from '#core/model/money.ts';
import { normalizePersianText } from '#core/model/search-text.ts';
import { basisOf } from '#server/features/plan/basis.ts';
import type { Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { spokenAmounts } from './amounts.ts';
import { namesOf } from './household-names.ts';
import { findNames, knownNames, type Named, type NamedKind } from './names.ts';
import { routerOf } from './office.ts';
import type { Intent, Routing, Score } from './router.ts';
import { spokenPeriod } from './spoken-periods.ts';
import { plainSpokenText, spokenWords } from './spoken-words.ts';
import type { Choose, Option, Question } from './tool.ts';
import { tools } from './tools.ts';
import { lastTurns } from './turns.ts';

export interface Asked {
  readonly question: string;
  readonly sessionId: string;
  /** The page or thing from which the question came. */
  readonly subject: { readonly scope: string; readonly entityId: string; readonly label: string };
  readonly story: FactBundle | null;
  /** The reading that the person chose. */
  readonly choice: { readonly turnId: string; readonly code: string } | null;
  /** Which of the offered records or amounts was meant: its key, or what the person wrote instead of choosing. */
  readonly clarified: { readonly turnId: string; readonly key: string; readonly text?: string } | null;
}

/** What the page calls its subjects, as names do. */
const kindOfScope: Readonly<Record<string, NamedKind>> = {
  hesab_banki: 'account',
  aghsat: 'plan',
  hadaf: 'goal',
  budget: 'category',
  category: 'category',
};

export interface Understood {
  readonly routing: Routing;
  /** The question as the tool of an intent takes it; undefined when it speaks of a time that the tool does not know. */
  questionFor(score: Pick<Score, 'free' | 'names'>, intent: Intent): Question | Choose | undefined;
}

export type Listener = ReturnType<typeof listenTo>;

/** For one question, or the parts of it. */
export function listenTo(db: Database, person: Person, { sessionId, subject, story }: Asked) {
  const basis = basisOf(db, person);
  const { t, now, language, money, rates } = basis;
  const { currencyId } = person;
  const homeRials = currencyId === tomanCurrencyId || !isHomeCurrency(currencyId) ? 10 : 1;
  const worth = isHomeCurrency(currencyId) ? homeRials : (rates.inRials(1, currencyId) ?? 10);
  const turns = lastTurns(db, person.id, sessionId);
  const known = knownNames(namesOf(basis));
  const { router } = routerOf(db);

  /** @param chosen what was meant, when that had to be asked */
  function understand(text: string, chosen?: Option): Understood {
    // The page's own subject is known; its name would only stand in the way.
    const own = subject.label ? text.replace(subject.label, ' ') : text;
    // In Persian it is Ali, in Arabic "on me".
    const plain = language === 'ar' ? own.replace(/(?<=^|\s)علي(?=$|\s)/g, ' ') : own;
    const { amounts, unclear, rest } = spokenAmounts(plainSpokenText(plain), homeRials);
    const { period, isOnly, rest: said } = spokenPeriod(normalizePersianText(rest), now, language);
    const words = spokenWords(said);
    const names = findNames(words, known, router.knows);
    const isAboutOne = chosen?.kind === 'transaction';
    const ofPage = kindOfScope[subject.scope];

    return {
      routing: router.route({ text: plain, words, names, hasAmount: amounts.length > 0 }),
      questionFor({ free, names: found }, { args, tool }) {
        const { names: understood, times, drafts } = tools[tool]!;
        const holdsNow = !period || (+period.from <= now && +period.to > now);
        if ((times !== 'several' && !isOnly) || (times === 'now' && !holdsNow)) return;
        if (drafts && unclear.length > 0) {
          const options = unclear.map((rials) => ({
            kind: 'amount' as const,
            id: String(rials),
            label: money.ofRials(rials),
          }));
          return { prompt: t('چقدر منظورت است؟', 'How much do you mean?', 'كم تقصد؟'), options };
        }
        const named: Named[] = [];
        for (const { named: all } of found) {
          const candidates = all.filter(({ kind }) => understood.has(kind));
          const settled = candidates.find(({ kind, id }) => kind === chosen?.kind && id === chosen.id);
          if (candidates.length > 1 && !settled) {
            return { prompt: '', options: candidates.map(({ kind, id, name }) => ({ kind, id, label: name })) };
          }
          named.push(settled ?? candidates[0]!);
        }
        const meant = known.find(({ kind, id }) => kind === chosen?.kind && id === chosen.id);
        if (meant && !named.some(({ id }) => id === meant.id)) named.push(meant);
        if (ofPage && subject.entityId && !named.some(({ kind }) => kind === ofPage) && understood.has(ofPage)) {
          named.push({ kind: ofPage, id: subject.entityId, name: subject.label });
        }
        const ofCategories = found
          .filter(({ named: all }) => all.some(({ kind }) => kind === 'category'))
          .flatMap(({ start, length }) => words.slice(start, start + length));
        return {
          basis,
          text,
          args,
          period: isAboutOne ? undefined : period,
          amounts,
          words: isAboutOne ? [] : free,
          title: isAboutOne ? '' : localizedDigits(typedAs([...free, ...ofCategories], rest), language),
          sentence: withoutPeriod(plain, rest, said),
          named: (kind) => named.find((one) => one.kind === kind),
          allNamed: (kind) => named.filter((one) => one.kind === kind),
          lastAbout: isAboutOne ? [chosen.id] : (turns.find(({ about }) => about.length > 0)?.about ?? []),
          scope: subject.scope,
          story,
          own: (rials) => Math.round(rials / worth),
        };
      },
    };
  }
  return { basis, turns, understand };
}

/** The words as they stand in the text, with the letters that the person chose. */
function typedAs(words: readonly string[], text: string): string {
  const wanted = new Set(words);
  return text
    .split(/[^\p{L}\p{N}]+/u)
    .filter((typed) => spokenWords(typed).some((word) => wanted.has(word)))
    .join(' ');
}

/** @param said what is left of `rest` without the time */
function withoutPeriod(text: string, rest: string, said: string): string {
  const left = new Set(said.split(' '));
  const isGone = (word: string) => !left.has(word);
  const gone = new Set(normalizePersianText(rest).split(' ').filter(isGone));
  return text
    .split(/\s+/)
    .filter(
      (typed) =>
        !normalizePersianText(typed)
          .split(' ')
          .some((word) => gone.has(word)),
    )
    .join(' ')
    .trim();
}
