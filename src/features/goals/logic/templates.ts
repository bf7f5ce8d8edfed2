// Ready-made goals as the server offers them, and the plan that it makes of the answers. Every amount is in rials.
import { GoalQuestionKind } from '#core/model/enums.ts';
import {
  docOf,
  isTrue,
  jsonMapOf,
  listIn,
  parseDateOnly,
  roundedOrNull,
  roundedOrZero,
  textListOf,
  textOf,
  textOrNull,
} from '#core/model/json.ts';
import { type Doc, isDoc, isoText } from '#core/model/record.ts';
import type { Hadaf } from '#core/model/records/hadaf.ts';

export interface TemplateQuestion {
  readonly key: string;
  readonly label: string;
  readonly kind: GoalQuestionKind;
  readonly options: readonly { readonly value: string; readonly label: string }[];
  readonly isRequired: boolean;
  /** As the server sent it. */
  readonly usual: unknown;
  readonly unit: string | null;
  readonly hint: string | null;
}

export interface GoalTemplate {
  readonly key: string;
  readonly title: string;
  readonly icon: string;
  readonly description: string | null;
  readonly questions: readonly TemplateQuestion[];
}

/** By the key of the question; what was not answered is missing. */
export type Answers = Readonly<Record<string, unknown>>;

const knownKeys = ['house_deposit', 'car', 'wedding', 'nowruz_trip', 'emergency', 'tuition', 'debt_free', 'pilgrimage'];
const placeOf = ({ key }: GoalTemplate) => (knownKeys.includes(key) ? knownKeys.indexOf(key) : knownKeys.length);

function readQuestion(entry: unknown): TemplateQuestion | never[] {
  const sent = docOf(entry);
  const [key, label, kindName] = [sent.key, sent.label, sent.kind].map(textOf);
  const kind = kindName === 'bool' ? 'boolean' : (GoalQuestionKind.find((known) => known === kindName) ?? 'text');
  const options = listIn(sent.options).flatMap((option) => {
    const { value, label: name } = docOf(option);
    return textOf(value) ? { value: textOf(value), label: textOf(name) || textOf(value) } : [];
  });
  if (!key || !label || (kind === 'choice' && options.length === 0)) return [];
  const [unit, hint] = [textOrNull(sent.unit), textOrNull(sent.hint)];
  return { key, label, kind, options, isRequired: isTrue(sent.required), usual: sent.default ?? null, unit, hint };
}

/** Those that everybody knows come first. */
export const readTemplates = (answer: unknown): readonly GoalTemplate[] =>
  listIn(docOf(answer).templates)
    .flatMap((entry) => {
      const sent = docOf(entry);
      const [key, title, icon] = [sent.key, sent.title, sent.icon].map(textOf);
      if (!key || !title) return [];
      const questions = listIn(sent.questions).flatMap(readQuestion);
      return { key, title, icon: icon!, description: textOrNull(sent.description), questions };
    })
    .sort((a, b) => placeOf(a) - placeOf(b));

export const usualAnswers = ({ questions }: GoalTemplate): Answers =>
  Object.fromEntries(questions.filter(({ usual }) => usual !== null).map(({ key, usual }) => [key, usual]));

/** Null takes the answer back. */
export const withAnswer = (answers: Answers, { key }: TemplateQuestion, answer: unknown): Answers =>
  Object.fromEntries(Object.entries({ ...answers, [key]: answer }).filter(([, held]) => held !== null));

export interface OtherWay {
  readonly kind: string;
  readonly text: string;
  readonly monthly: number | null;
  readonly deadline: Date | null;
}

export interface GoalProposal {
  readonly title: string;
  readonly target: number;
  /** At today's prices. */
  readonly targetToday: number | null;
  readonly isApprox: boolean;
  readonly basis: string | null;
  /** What a month leaves to be saved. */
  readonly capacity: number;
  readonly monthly: number | null;
  readonly deadline: Date | null;
  /** The first and the last month in which it may be reached, as "1406/02"; null where nobody can say. */
  readonly range: readonly [string, string] | null;
  readonly otherWays: readonly OtherWay[];
  readonly honesty: readonly string[];
  readonly confidence: string;
  /** The goal in the fields of its record. */
  readonly draft: Doc;
}

function readRange(range: unknown): GoalProposal['range'] {
  const { earliestJalali, latestJalali } = docOf(range);
  const [earliest, latest] = [textOf(earliestJalali).slice(0, 7), textOf(latestJalali).slice(0, 7)];
  return earliest && latest ? [earliest, latest] : null;
}

/** @throws TypeError for an answer that proposes nothing */
export function readProposal(answer: unknown): GoalProposal {
  const sent = jsonMapOf(answer, 'targetRial');
  const target = roundedOrNull(sent.targetRial);
  if (target === null) throw new TypeError('a plan with a target expected');
  return {
    title: textOf(sent.title),
    target,
    targetToday: roundedOrNull(sent.targetTodayRial),
    isApprox: isTrue(sent.targetApprox),
    basis: textOrNull(docOf(sent.basis).note),
    capacity: roundedOrZero(sent.capacityRial),
    monthly: roundedOrNull(sent.monthlyRial),
    deadline: parseDateOnly(sent.deadline),
    range: readRange(sent.deadlineRange),
    otherWays: listIn(sent.tradeOffs).flatMap((entry) => {
      const { kind, text, monthlyRial, deadline } = docOf(entry);
      if (!textOf(text)) return [];
      const [monthly, date] = [roundedOrNull(monthlyRial), parseDateOnly(deadline)];
      return { kind: textOf(kind), text: textOf(text), monthly, deadline: date };
    }),
    honesty: textListOf(sent.honesty),
    confidence: textOrNull(sent.confidence) ?? 'medium',
    draft: isDoc(sent.draft) ? sent.draft : {},
  };
}

/** Whether a month leaves anything for it. */
export const isAffordable = ({ capacity, monthly }: GoalProposal): boolean => capacity >= 1 && (monthly ?? 0) >= 1;

/** With what the goal begins, in tomans wherever they are whole. */
export function draftOfProposal(proposal: GoalProposal, icon: string): Partial<Hadaf> {
  const { draft } = proposal;
  const vahedType = textOrNull(draft.vahedType) ?? 'rial';
  const amount = roundedOrNull(draft.meghdar) ?? proposal.target;
  const monthly = isAffordable(proposal) ? (roundedOrNull(draft.mahaneBarname) ?? proposal.monthly ?? 0) : 0;
  const deadline = isoText(textOf(draft.tarikhHadaf)) ?? proposal.deadline?.toISOString() ?? null;
  const common = {
    onvan: textOrNull(draft.onvan) ?? proposal.title,
    description: textOrNull(draft.description),
    icon,
    // Also where nobody knows yet what a month leaves: then it is the day that the person named.
    tarikhHadaf: deadline,
  };
  if (vahedType !== 'rial') {
    const meghdar = textOrNull(draft.meghdar) ?? String(amount);
    return { ...common, vahedType, vahedId: textOrNull(draft.vahedId), meghdar };
  }
  const inTomans = amount % 10 === 0 && monthly % 10 === 0;
  const written = (rials: number) => String(inTomans ? rials / 10 : rials);
  return {
    ...common,
    vahedType: inTomans ? 'toman' : 'rial',
    meghdar: written(amount),
    mahaneBarname: monthly >= 1 ? written(monthly) : null,
  };
}
