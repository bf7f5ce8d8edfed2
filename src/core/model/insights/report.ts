// All that the server concluded from a household's books. Whatever cannot be read is left out, and the rest still counts.
import {
  type FinancialProfileKind,
  FinancialProfileKind as financialProfileKinds,
  InsightTone,
  InsightUnit,
} from '../enums.ts';
import {
  docOf,
  docsIn,
  isTrue,
  numberOrNull,
  roundedOrNull,
  roundedOrZero,
  textListOf,
  textOf,
  textOrNull,
} from '../json.ts';
import type { Doc } from '../record.ts';
import { roundAway } from '../round.ts';
import type { ToldBalance } from './balance-drift.ts';
import type { UnlabelledTransfers } from './card-transfers.ts';
import type { Insight, ValueBand } from './insight.ts';

export interface FinancialProfile {
  /**
   * Becomes 'unknown' when the server sends a kind that is not in the list of known ones.
   */
  readonly kind: FinancialProfileKind;
  /** The person said so; else it is a guess. */
  readonly fromUser: boolean;
}

/** How completely the transactions are filed. */
export interface DataAccuracy {
  /** 0 to 100 */
  readonly score: number;
  readonly reasons: readonly { readonly code: string; readonly count: number }[];
}

/**
 * The read form that the rest of the model can rely on: `readReport` builds it with every field
 * filled, by a default where needed. `withoutDestination` derives a smaller copy and leaves the
 * given one as it was.
 */
export interface InsightsReport {
  readonly insights: readonly Insight[];
  readonly profile: FinancialProfile;
  readonly transfers: readonly UnlabelledTransfers[];
  readonly toldBalances: readonly ToldBalance[];
  /**
   * Undefined when no score could be read, which differs from a score of 0.
   */
  readonly accuracy: DataAccuracy | undefined;
  /** What may be left in the end, in rials. */
  readonly cashEnd: ValueBand | null;
}

/**
 * Holds a value between two bounds, both included: `within(0, 9, 7)` gives 7. The lower bound must
 * not exceed the upper one, else the upper one wins.
 */
const within = (least: number, value: number, most: number) => Math.min(Math.max(value, least), most);

/**
 * One unreadable value out of the three voids the whole band, and so do three zeros, which are
 * taken as no band at all. The result keeps low <= mid <= high whatever order the server sent.
 */
function readBand(value: unknown): ValueBand | null {
  const { p10, p50, p90 } = docOf(value);
  const [one, mid, other] = [p10, p50, p90].map(numberOrNull) as [number | null, number | null, number | null];
  if (one === null || mid === null || other === null || (one === 0 && mid === 0 && other === 0)) return null;
  // The outer values are put in order first, because the middle one is then held between them. For
  // 900, 50, 100 the ends become 100 and 900, and 50 is lifted to 100.
  const [low, high] = [Math.min(one, other), Math.max(one, other)];
  return { low, mid: within(low, mid, high), high };
}

/**
 * The code is the one field an insight cannot do without; lacking it, the result is undefined and
 * `readReport` filters it out. Every other field falls back on its own, so one bad field does not
 * cost the insight. Tier is rounded before it is held to 0 to 7, and a confidence other than the
 * exact words 'low' and 'medium' counts as 'high'. An action without a kind becomes null, even if
 * it has a route.
 */
function readInsight(doc: Doc): Insight | undefined {
  const code = textOf(doc.code);
  const { confidence } = doc;
  const [fact, action] = [docOf(doc.fact), docOf(doc.action)];
  if (!code) return;
  return {
    code,
    group: textOrNull(doc.group),
    tone: InsightTone.find((tone) => tone === doc.tone) ?? 'info',
    tier: within(0, roundedOrZero(doc.tier), 7),
    confidence: confidence === 'low' || confidence === 'medium' ? confidence : 'high',
    approx: isTrue(doc.approx),
    fact: {
      number: numberOrNull(fact.number),
      unit: InsightUnit.find((unit) => unit === fact.unit) ?? 'none',
      period: textOrNull(fact.period),
      band: readBand(fact.band),
    },
    evidence: textListOf(doc.evidence),
    params: docOf(doc.params),
    textKey: textOrNull(doc.textKey),
    text: textOrNull(doc.text),
    variant: textOrNull(doc.variant),
    dedupKey: textOrNull(doc.dedupKey),
    tradeOff: textOrNull(doc.tradeOff),
    action: textOf(action.kind)
      ? {
          kind: textOf(action.kind),
          route: textOrNull(action.route),
          label: textOrNull(action.label),
          text: textOrNull(action.text),
        }
      : null,
    effectRial: numberOrNull(doc.effectRial) ?? 0,
  };
}

/**
 * Without a readable score the reasons are given up too. With one, it is rounded and then held to
 * 0 to 100, so 130 becomes 100. Reasons without a code are dropped, and the score stays as sent.
 */
function readAccuracy(value: unknown): DataAccuracy | undefined {
  const { score: sent, reasons } = docOf(value);
  const score = numberOrNull(sent);
  if (score === null) return;
  return {
    score: within(0, roundAway(score), 100),
    reasons: docsIn(reasons)
      .map(({ code, count }) => ({ code: textOf(code), count: roundedOrZero(count) }))
      .filter(({ code }) => code),
  };
}

/** Throws on what is no report at all. */
export function readReport(value: unknown): InsightsReport {
  const doc = docOf(value);
  // Checks that a key is there, not what it holds: a report with a version and no insights is
  // valid and gives an empty list. This is the one place where reading refuses the whole input, so
  // callers must be ready for the TypeError.
  if (!('insights' in doc || 'version' in doc)) throw new TypeError('no report of insights');
  const [profile, forecast] = [docOf(doc.profile), docOf(doc.forecast)];
  // Each part is read separately, so a broken one does not empty the others. Transfers need a
  // destination, since that is what `withoutDestination` compares by; an unreadable count becomes
  // 0. The band for the end counts only when `forecast.ok` is exactly true, so a text 'true'
  // leaves `cashEnd` null.
  return {
    insights: docsIn(doc.insights)
      .map(readInsight)
      .filter((insight) => insight !== undefined),
    profile: {
      kind: financialProfileKinds.find((kind) => kind === profile.kind) ?? 'unknown',
      fromUser: profile.source === 'user',
    },
    transfers: docsIn(doc.c2cUnlabelled)
      .map(({ destination, count, txIds }) => ({
        destination: textOf(destination),
        count: roundedOrNull(count) ?? 0,
        txIds: textListOf(txIds),
      }))
      .filter(({ destination }) => destination),
    toldBalances: docsIn(doc.toldBalances).map(({ accountId, rials, at }) => ({
      accountId: textOf(accountId),
      rials: numberOrNull(rials) ?? 0,
      at: numberOrNull(at) ?? 0,
    })),
    accuracy: readAccuracy(doc.dataAccuracy),
    cashEnd: forecast.ok === true ? readBand(forecast.cashEnd) : null,
  };
}

/**
 * Params are kept as the server sent them, so the destination is turned into text here before it
 * is compared. An insight may have none, which `stays` treats as a case of its own.
 */
const destinationOf = ({ params }: Insight) => textOf(params.destination);

/** The report once somebody said what the transfers to a card are. */
export function withoutDestination(report: InsightsReport, destination: string): InsightsReport {
  // Has to come before the insights are filtered, because `stays` asks how many groups are left.
  const transfers = report.transfers.filter((group) => group.destination !== destination);
  // Insights with another code always stay. A question that names a card goes when that card is
  // the answered one; a question that names none goes only once no group is left. With groups 'a'
  // and 'b', answering 'a' keeps the unnamed question, and answering 'b' after it removes it.
  const stays = (insight: Insight) =>
    insight.code !== 'c2c.unlabelled' ||
    (destinationOf(insight) ? destinationOf(insight) !== destination : transfers.length > 0);
  // The spread carries the profile, balances, accuracy and band over unchanged.
  return { ...report, transfers, insights: report.insights.filter(stays) };
}
