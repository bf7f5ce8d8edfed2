// An insight as a story of home.
import type { InsightConfidence, InsightTone, VarnuStoryTone } from '#core/model/enums.ts';
import { formatNumber, formatPercent, inSentence, toLatinDigits } from '#core/model/format.ts';
import { type Insight, type InsightFact, noStep, type ValueBand } from '#core/model/insights/insight.ts';
import { insightSentence, type Wording } from '#core/model/insights/sentence.ts';
import { shortfallName } from '#core/model/installments/account-shortfalls.ts';
import { memberOf, numberOrNull, textOf } from '#core/model/json.ts';
import { textsIn } from '#core/model/language.ts';
import type { HomeStory, InsightRange } from '#core/model/story.ts';
import { groupLooks } from '#features/stories/index.ts';
import { groupsByName, insightKinds } from './kinds.ts';
import { budgetIdOf, evidenceOf, toTransactions, wayOf } from './ways.ts';

export interface StoryWording extends Wording {
  /** Shows a text of the server: with its amounts covered while the person hides them. */
  readonly shown: (text: string) => string;
  /**
   * Undefined when the app has no page for the route; the story then goes the usual way of its
   * kind.
   */
  readonly pageOf: (route: string) => string | undefined;
}

/** What the sheet behind "See where it comes from" tells; travels with the story. */
export interface InsightReasons {
  readonly sentence: string;
  readonly confidence: InsightConfidence;
  /**
   * Just the count; the evidence itself does not travel with the sheet.
   */
  readonly evidenceCount: number;
  readonly tradeOff?: string | undefined;
  /** What acting on it brings. */
  readonly effect?: string | undefined;
  readonly range?: InsightRange | undefined;
}

const tones: Readonly<Record<InsightTone, VarnuStoryTone>> = {
  alert: 'danger',
  warn: 'warning',
  info: 'neutral',
  positive: 'success',
};

/** The same subject as told by a notice or another feature: one story of it is enough. */
const sharedKeys: Readonly<Record<string, (insight: Insight) => string | undefined>> = {
  'tx.uncategorized': () => 'tx.uncategorized',
  'data.misc_backlog': () => 'tx.uncategorized',
  'budget.pace': (insight) => budgetIdOf(insight) && `budget.pace:${budgetIdOf(insight)}`,
  'budget.off_track': (insight) => `budget.pace:${budgetIdOf(insight)}`,
  'cash.short': () => 'helpful:cash.short',
  'cash.wrong_account': ({ params }) => shortfallName(textOf(params.ref)),
  'goal.off_track': ({ params }) => `goal:${textOf(params.ref)}`,
};

/** Those who tell less about the same. */
const replaced: Readonly<Record<string, string>> = {
  'spend.up': 'moment.spendUp',
  'spend.down': 'moment.spendDown',
  'savings.rate': 'moment.savingsRate',
  'week.summary': 'week.story',
};

/**
 * Tells a readable text from a bare key, for a trade-off that may be either.
 */
const isArabicScript = /[\u0600-\u06ff]/;

/**
 * The sign is dropped, so -300 rials reads as 300 and the sentence has to say which way it went. A
 * 'ratio' is a share of one and a 'pct' is already in percent: 0.25 and 25 both come out as 25
 * percent. Without a number there is no figure, while a zero is shown.
 */
function figureOf({ number, unit }: InsightFact, { language, money }: Wording): string | undefined {
  if (number == null) return;
  const t = textsIn[language];
  const size = Math.abs(number);
  // In a sentence, so that `t` can tell how many there are.
  const months = toLatinDigits(formatNumber(size, { decimals: 1 }));
  const days = inSentence(size);
  switch (unit) {
    case 'rial':
      return money.ofRials(size);
    case 'pct':
      return formatPercent(size, language);
    case 'ratio':
      return formatPercent(size * 100, language);
    case 'days':
      return t(`${days} روز`, `${days} days`, `${days} أيام`);
    case 'months':
      return t(`${months} ماه`, `${months} months`, `${months} أشهر`);
    default:
      return formatNumber(size, { language });
  }
}

/**
 * `map` returns a list of unknown length, so the cast restores the three that went in. The raw
 * numbers stay beside their texts.
 */
function rangeOf({ low, mid, high }: ValueBand, { money }: Wording): InsightRange {
  const [lowText, midText, highText] = [low, mid, high].map((rials) => money.ofRials(rials)) as [
    string,
    string,
    string,
  ];
  return { low, mid, high, lowText, midText, highText };
}

/**
 * A progress among the params wins, even when it is 0; otherwise a fact in percent is divided by
 * 100. NaN stands for "none" until the end, so that a real zero is kept. The result is held
 * between 0 and 1: 130 percent gives 1.
 */
function progressOf({ params, fact: { number, unit } }: Insight): number | undefined {
  const share = numberOrNull(params.progress) ?? (unit === 'pct' ? (number ?? Number.NaN) / 100 : Number.NaN);
  return Number.isNaN(share) ? undefined : Math.min(Math.max(share, 0), 1);
}

/**
 * `codeOfStory` reads this form back up to the second colon, so a code must not contain a colon,
 * while `ref` may.
 */
const idOf = (code: string, ref: string) => `srv:${code}:${ref}`;
/** Empty for stories of others. */
export const codeOfStory = (id: string): string => /^srv:([^:]*):/.exec(id)?.[1] ?? '';

/**
 * The order counts: the first name that has evidence gives the subject of the question.
 */
const subjects = ['aghsat', 'chek', 'account', 'hadaf'];
/**
 * Insights about the state of the records themselves carry no question for the assistant.
 */
const askable = (code: string) => !code.startsWith('data.') && code !== 'category.structure';

/**
 * Undefined for an insight that this app cannot put into words.
 * @param place its place among all insights
 * @param cashEnd what may be left in the end
 */
export function insightStory(
  insight: Insight,
  place: number,
  wording: StoryWording,
  cashEnd: ValueBand | null = null,
): HomeStory | undefined {
  // Only missing fields get these defaults: an insight that is silent about its confidence counts
  // as 'high'.
  const {
    code,
    tone,
    tier,
    fact,
    params,
    variant,
    textKey,
    text,
    action,
    confidence = 'high',
    evidence = [],
  } = insight;
  const kind = memberOf(insightKinds, code);
  const t = textsIn[wording.language];
  const say = (key: string | null | undefined) => (key ? insightSentence(key, params, wording) : undefined);
  // The app's own words come first, by the given key or by the code. The sent text is used only
  // when they are lacking, and always through `shown`, so hidden amounts stay covered. An empty
  // text leaves no sentence and ends in undefined below.
  const sentence = say(textKey ?? `ins.${code}`) ?? (text && wording.shown(text).trim());
  if (!kind || !sentence) return;

  // An action of the kind `noStep` holds back the usual step, but a label or text that it brings
  // is still used.
  const usualStep = action?.kind === noStep ? undefined : `ins.${code}.action`;
  const step = say(action?.label ?? usualStep) ?? (action?.text ? wording.shown(action.text) : undefined);
  // An effect of 0 counts as none, so no line about zero rials a month appears.
  const monthly = insight.effectRial ? wording.money.ofRials(insight.effectRial) : undefined;
  const effect = monthly && t(`اثر: ماهی ${monthly}`, `Effect: ${monthly} a month`, `الأثر: ${monthly} شهريًا`);
  const body = step ?? effect;
  // Tried in turn as a key for a sentence, then as the usual trade-off of this code, and last as
  // plain text. That last one needs Arabic script; a key that the app does not know would
  // otherwise be shown to the person.
  const tradeOff =
    say(insight.tradeOff) ??
    // What a step costs means nothing without the step.
    (body && say(`ins.${code}.tradeoff`)) ??
    (insight.tradeOff && isArabicScript.test(insight.tradeOff) ? wording.shown(insight.tradeOff) : undefined);
  // The insight's own band wins. Only the two codes listed here may borrow `cashEnd`, since for
  // others it would put a range beside a sentence that is not about it.
  const band = fact.band ?? (['cash.runway', 'cash.critical_day'].includes(code) ? cashEnd : null);
  const range = band ? rangeOf(band, wording) : undefined;

  // The question goes on after the sentence, so its closing full stop is taken off.
  const asked = sentence.replace(/\.$/, '');
  // `||` and not `??`, so that an empty `ref` also gives way to the destination.
  const which = textOf(params.ref) || textOf(params.destination);
  // Tells apart stories of the same code and becomes part of the id. Empty parts are left out:
  // period p and reference x without a variant give 'p|x'.
  const ref = [fact.period, variant, which].filter(Boolean).join('|');
  const groupId = memberOf(groupsByName, insight.group ?? '') ?? kind.group;
  // What speaks of several asks about all of them.
  const subjectId = evidence.length === 1 ? subjects.map((name) => evidenceOf(insight, name)).find(Boolean) : undefined;
  // Becomes the payload of 'explain:insight', and is used only when neither the transactions nor
  // `wayOf` gave an action.
  const reasons: InsightReasons = {
    sentence,
    confidence,
    evidenceCount: evidence.length,
    tradeOff,
    effect,
    range,
  };
  const figure = figureOf(fact, wording);
  const progress = progressOf(insight);
  // Entries that are not numbers are dropped, not turned into zero, so the series may be shorter
  // than what was sent.
  const series = Array.isArray(params.series) ? params.series.filter((part) => typeof part === 'number') : [];
  // From tier 1 up, a tier is worth 12 and a place at most 10, so a good place cannot lift an
  // insight above a better tier: tier 2 reaches 72 + 10 = 82 at place 0, while tier 1 starts at
  // 84. Tier 0 lies between 6 and 16. Fields without a value are left out altogether instead of
  // being set to undefined. A shared key that comes out empty falls back to the insight's own.
  return {
    id: idOf(code, ref),
    kind: tone === 'alert' ? 'alert' : 'insight',
    topic: code,
    ref,
    groupId,
    tone: tones[tone],
    kicker: t(...groupLooks[groupId].name),
    title: sentence,
    ...(body && { body }),
    ...(figure && { figure }),
    action: (kind.isInTransactions && toTransactions(insight, t)) ||
      wayOf(insight, kind.way, t, wording.pageOf) || {
        label: t('ببین از کجا اومده', 'See where it comes from', 'اعرف مصدره'),
        kind: 'explain:insight',
        payload: reasons,
      },
    priority: (tier === 0 ? 6 : (8 - tier) * 12) + Math.max(10 - place, 0),
    important: tier === 1 || tier === 2,
    dedupeKey: memberOf(sharedKeys, code)?.(insight) || `insight:${insight.dedupKey ?? code}`,
    ...(replaced[code] && { replaces: [replaced[code]] }),
    ...(progress !== undefined && { progress }),
    ...(series.length > 0 && { series }),
    ...(insight.approx && { approximate: true }),
    ...(confidence === 'low' && { lowConfidence: true }),
    ...(range && { range }),
    ...(askable(code) && {
      question: {
        text: t(
          `${asked}؛ یعنی چی و چی کار کنم؟`,
          `${asked} — what does it mean and what should I do?`,
          `${asked}؛ ماذا يعني وماذا أفعل؟`,
        ),
        topic: kind.topic,
        label: sentence,
        ...(subjectId && { subjectId }),
      },
    }),
  };
}
