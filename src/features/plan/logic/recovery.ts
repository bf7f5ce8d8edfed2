// The ways back when a goal or a budget fell behind, each with what it costs. Amounts are in rials.
import { RecoveryKind } from '#core/model/enums.ts';
import {
  docOf,
  jsonMapOf,
  listIn,
  memberOf,
  parseDateOnly,
  roundedOrNull,
  roundedOrZero,
  textListOf,
  textOf,
  textOrNull,
} from '#core/model/json.ts';
import { type Doc, isDoc, isoText } from '#core/model/record.ts';
import type { Hadaf } from '#core/model/records/hadaf.ts';

/** What taking a way does. */
export type RecoveryStep =
  | { readonly kind: 'goalPatch'; readonly goalId: string | null; readonly patch: Doc }
  | { readonly kind: 'budgetDraft'; readonly draft: Doc }
  /** Nothing in the app: it is a habit. */
  | { readonly kind: 'ack' };

export interface RecoveryOption {
  readonly kind: RecoveryKind;
  readonly title: string;
  readonly text: string;
  readonly tradeOff: string | null;
  readonly effect: number | null;
  /** The new monthly amount. */
  readonly monthly: number | null;
  readonly deadline: Date | null;
  readonly step: RecoveryStep;
}

export interface RecoveryPlan {
  readonly isForGoal: boolean;
  readonly title: string;
  /** How much the goal lacks, or the category costs too much. */
  readonly behind: number;
  readonly options: readonly RecoveryOption[];
  readonly honesty: readonly string[];
}

const docIn = (value: unknown): Doc => (isDoc(value) ? value : {});

const kinds: Readonly<Record<string, RecoveryKind>> = Object.fromEntries(
  RecoveryKind.map((kind) => [kind.replace(/[A-Z]/g, (letter) => `_${letter.toLowerCase()}`), kind]),
);

const editPath = '/hadaf/edit/';

function readStep(value: unknown): RecoveryStep {
  const sent = docOf(value);
  const [patch, draft] = [docIn(sent.patch), docIn(sent.draft)];
  const isFilled = (doc: Doc) => Object.keys(doc).length > 0;
  const guessed = isFilled(patch) ? 'goal_patch' : isFilled(draft) ? 'budget_draft' : 'ack';
  const named = textOf(sent.kind);
  const kind = ['goal_patch', 'budget_draft', 'ack'].includes(named) ? named : guessed;
  if (kind === 'budget_draft') return { kind: 'budgetDraft', draft };
  if (kind !== 'goal_patch') return { kind: 'ack' };
  const path = textOf(sent.path);
  const inPath = path.startsWith(editPath) ? textOrNull(path.slice(editPath.length)) : null;
  return { kind: 'goalPatch', goalId: textOrNull(sent.hadafId) ?? inPath, patch };
}

function readOption(entry: unknown): RecoveryOption | never[] {
  const sent = docOf(entry);
  const title = textOf(sent.title);
  if (!title) return [];
  return {
    kind: memberOf(kinds, textOf(sent.kind)) ?? 'other',
    title,
    text: textOf(sent.text),
    tradeOff: textOrNull(sent.tradeOff),
    effect: roundedOrNull(sent.effectRial),
    monthly: roundedOrNull(sent.monthlyRial),
    deadline: parseDateOnly(sent.deadline),
    step: readStep(sent.confirm),
  };
}

/** Undefined for an answer without options: it comes from a server that offers none yet. */
export function readRecovery(answer: unknown): RecoveryPlan | undefined {
  const sent = jsonMapOf(answer, 'options');
  if (!('options' in sent)) return;
  const subject = docOf(sent.subject);
  return {
    isForGoal: (textOrNull(subject.kind) ?? 'goal') === 'goal',
    title: textOf(subject.title),
    behind: roundedOrZero(subject.behindRial),
    options: listIn(sent.options).flatMap(readOption),
    honesty: textListOf(sent.honesty),
  };
}

/** What a patch changes on a goal; what cannot be read changes nothing. */
export function goalPartOf({ mahaneBarname, tarikhHadaf }: Doc): Partial<Hadaf> {
  const [monthly, deadline] = [textOrNull(mahaneBarname), isoText(textOf(tarikhHadaf))];
  return { ...(monthly && { mahaneBarname: monthly }), ...(deadline && { tarikhHadaf: deadline }) };
}
