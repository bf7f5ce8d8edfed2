// What taking one of the ways back does.
import { docOf, jsonMapOf, parseDateOnly, textOf, textOrNull } from '#core/model/json.ts';
import * as sent from '#core/model/plan/recovery.ts';
import { type Doc, isoText } from '#core/model/record.ts';
import type { Hadaf } from '#core/model/records/hadaf.ts';

/**
 * The kind decides which other fields exist, so whoever carries out a step has to look at it
 * first. A goalId of null is allowed here; findGoal then matches no goal and patchGoal throws
 * notFound.
 */
export type RecoveryStep =
  | { readonly kind: 'goalPatch'; readonly goalId: string | null; readonly patch: Doc }
  | { readonly kind: 'budgetDraft'; readonly draft: Doc }
  /** Nothing in the app: it is a habit. */
  | { readonly kind: 'ack' };

export interface RecoveryOption extends Omit<sent.RecoveryOption, 'deadline' | 'confirm'> {
  readonly deadline: Date | null;
  readonly step: RecoveryStep;
}

export interface RecoveryPlan extends Omit<sent.Recovery, 'options'> {
  readonly options: readonly RecoveryOption[];
}

const editPath = '/hadaf/edit/';

/**
 * A kind that is named and known wins over what the contents suggest. With { patch, path:
 * '/hadaf/edit/b' } no kind is named, so the filled patch makes it a goal patch for goal 'b'; {
 * kind: 'else' } is unknown and has no contents, so it ends as 'ack'.
 */
function stepOf(confirm: Doc): RecoveryStep {
  const [patch, draft] = [docOf(confirm.patch), docOf(confirm.draft)];
  const isFilled = (doc: Doc) => Object.keys(doc).length > 0;
  // The patch is looked at before the draft, so it decides when both are filled.
  const guessed = isFilled(patch) ? 'goal_patch' : isFilled(draft) ? 'budget_draft' : 'ack';
  const named = textOf(confirm.kind);
  const kind = ['goal_patch', 'budget_draft', 'ack'].includes(named) ? named : guessed;
  if (kind === 'budget_draft') return { kind: 'budgetDraft', draft };
  if (kind !== 'goal_patch') return { kind: 'ack' };
  const path = textOf(confirm.path);
  const inPath = path.startsWith(editPath) ? textOrNull(path.slice(editPath.length)) : null;
  // The id in the field goes before the one in the path.
  return { kind: 'goalPatch', goalId: textOrNull(confirm.hadafId) ?? inPath, patch };
}

/** Undefined for an answer without options: it comes from a server that offers none yet. */
export function readRecovery(answer: unknown): RecoveryPlan | undefined {
  const doc = jsonMapOf(answer, 'options');
  if (!('options' in doc)) return;
  const { options, ...plan } = sent.Recovery.read(doc);
  return {
    ...plan,
    options: options.map(({ confirm, deadline, ...option }) => ({
      ...option,
      deadline: parseDateOnly(deadline),
      step: stepOf(confirm),
    })),
  };
}

/** What a patch changes on a goal; what cannot be read changes nothing. */
export function goalPartOf({ mahaneBarname, tarikhHadaf }: Doc): Partial<Hadaf> {
  const [monthly, deadline] = [textOrNull(mahaneBarname), isoText(textOf(tarikhHadaf))];
  // Spreading null or an empty string adds nothing, so the result holds just the keys that could
  // be read.
  return { ...(monthly && { mahaneBarname: monthly }), ...(deadline && { tarikhHadaf: deadline }) };
}
