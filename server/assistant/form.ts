// What a sentence is (its form), of what it speaks (its slots), and what an answer holds. Every function that answers has the
// type Tell; forms.ts names them all.
import type { SentAdvice } from '#core/model/assistant-advice.ts';
import type { AnswerLink, SentDraft, SentVisual } from '#core/model/assistant-cards.ts';
import type { SourceName } from '#core/model/assistant-sources.ts';
import type { FactBundle } from '#core/model/entity-ref.ts';
import type { When } from '#core/model/jalali.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { IntentKey } from './intents.ts';
import type { NamedKind } from './slots/names.ts';
import type { Slots } from './slots/slots.ts';

/** What each is for stands in ear/forms.md. */
export const slotNames = [
  ...(['what', 'what2', 'without', 'who', 'who2', 'account', 'to'] as const),
  ...(['amount', 'least', 'most', 'each', 'count', 'when', 'when2', 'due', 'per'] as const),
] as const;
export type SlotName = (typeof slotNames)[number];

export const naming: readonly SlotName[] = ['what', 'who', 'account'];
export const sums: readonly SlotName[] = ['amount', 'each', 'count'];

/** Words of a sentence that fill a slot, as they were said. */
export interface Mark {
  readonly slot: SlotName;
  readonly said: string;
}

/** A record of which an answer speaks: "that one", "the second one" and "half of it" go back to these. */
export interface Row {
  readonly kind: NamedKind | 'budget' | 'debt' | 'sum';
  readonly id: string;
  readonly name: string;
  readonly rials?: number;
  readonly day?: When;
  /** What of it is to be paid on that day. */
  readonly part?: number;
}

/** What an answer claims. Nobody reads its text to find out. */
export interface Facts {
  readonly rials?: number;
  readonly count?: number;
  readonly day?: When;
  readonly yes?: boolean;
  readonly rows?: readonly Row[];
  /** What a card shows though nobody said it: that stays when something else is put right. */
  readonly shown?: readonly Mark[];
}

export interface Option {
  /** As if it had been said. */
  readonly said: string;
  readonly label: string;
}

/** What is asked back: the answer to it fills this slot. */
export interface Ask {
  readonly slot: SlotName;
  readonly options?: readonly Option[];
}

export interface Answer {
  /** In the dialect that the chat shows. */
  readonly text: string;
  readonly facts?: Facts;
  readonly ask?: Ask;
  readonly visuals?: readonly SentVisual[];
  readonly links?: readonly AnswerLink[];
  readonly followups?: readonly string[];
  readonly action?: SentDraft;
  /** The rest of what was told: it is prepared when that is decided. */
  readonly next?: Next;
  /** What this answer speaks of in the end, where that is not all that was said: the next sentence goes on with it. */
  readonly own?: readonly Mark[];
  readonly advice?: SentAdvice;
  /** It only reckons with the last answer, and the next sentence goes on with the question of that one. */
  readonly isReckoned?: true;
  /** Its record is missing: whatever else may be meant comes first. */
  readonly isUnfounded?: true;
  /** A name that no record bears of the kind of which it was asked. */
  readonly stranger?: string;
  /** The form that the books speak for instead. */
  readonly rather?: string;
  /** Both may be meant: the person chooses. */
  readonly isEither?: true;
  /** As that one takes them, where it is not the same. */
  readonly ratherMarks?: readonly Mark[];
  /** Something that the person wants to be remembered. */
  readonly note?: string;
}

/** Where somebody asks from: a page, perhaps of one record. */
export interface Page {
  readonly scope: string;
  readonly entityId: string;
  readonly label: string;
}

export const textOfMarks = (marks: readonly Mark[]): string => marks.map(({ said }) => said).join(' ');

/** None where nothing was said. */
export const markOf = (slot: SlotName, said: string | undefined): readonly Mark[] => (said ? [{ slot, said }] : []);

export const hasSlot = (marks: readonly Mark[], ...slots: readonly SlotName[]): boolean =>
  marks.some(({ slot }) => slots.includes(slot));

/** What was said of one slot, in another. */
export const inSlot = (marks: readonly Mark[], from: SlotName, to: SlotName): readonly Mark[] =>
  marks.map((mark) => (mark.slot === from ? { ...mark, slot: to } : mark));

/** All that stands before it; nothing where it does not stand there. */
export const textBefore = (text: string, said: string): string => text.slice(0, Math.max(0, text.indexOf(said)));

/** What no mark holds. @param cut stands where a mark stood */
export const unmarked = (text: string, marks: readonly Mark[], cut = ' , '): string =>
  marks.reduce((rest, { said }) => rest.replace(said, cut), text);

/** What was meant by a sentence. */
export interface Meant {
  readonly form: string;
  readonly marks: readonly Mark[];
  /** The earlier answer whose card this one corrects. */
  readonly replaces?: string;
  /** Of a comparison: the forms that tell all records of a kind, by what else it sounded like, the likeliest first. */
  readonly among?: readonly string[];
}

/** What is prepared once the card before it is decided: the phone says its text then. */
export interface Next {
  readonly text: string;
  readonly meant: Meant;
}

/** A question and what was claimed about it. */
export interface Told extends Meant {
  readonly facts: Facts;
  /** It only reckoned with the one before. */
  readonly isReckoned?: true | undefined;
}

export interface Asked {
  readonly basis: Basis;
  readonly form: string;
  readonly slots: Slots;
  /** For which it answers: what else a sentence says belongs to that one. */
  readonly heard: string;
  /** What was typed, for what is written down word for word. */
  readonly text: string;
  readonly page: Page;
  readonly story: FactBundle | null;
  /** What may be compared, the likeliest first. */
  readonly among: readonly string[];
  /** What another form would answer. */
  readonly answerAs: (form: string, marks?: readonly Mark[]) => Answer;
  /** What was told lately, the newest first. */
  readonly told: readonly Told[];
  /** What was meant and claimed before. */
  readonly last?:
    | (Meant & {
        readonly facts: Facts;
        readonly ask?: Ask | undefined;
        readonly turnId: string;
        readonly isSaved?: true;
      })
    | undefined;
}

export type Tell = (asked: Asked) => Answer;

export interface FormRow {
  readonly tell: Tell;
  /** The intent of the office that switches it. */
  readonly key: IntentKey;
  /** The first of its sisters: forms of one record, whose answers tell each other's facts, too. */
  readonly group: string;
  /** What it takes over from the last question when it goes on with it. */
  readonly uses: readonly SlotName[];
  /** As it is offered beside another reading. */
  readonly label: TextTriple;
  /** On what the answer rests. */
  readonly source: SourceName;
}

/**
 * The rows of sister forms.
 * @param names with the key of each form behind a colon where it is not that of the row: "due.late:late due.list"
 */
export const formRows = (names: string, row: Omit<FormRow, 'group'>): Readonly<Record<string, FormRow>> => {
  const forms = names.split(' ').map((name) => name.split(':') as [form: string, key?: IntentKey]);
  const [[group]] = forms as [[string]];
  return Object.fromEntries(forms.map(([form, key = row.key]) => [form, { ...row, key, group }]));
};

/** The same for forms that take over the same, and mostly rest on the same. */
export const rowsUsing =
  (source: SourceName, ...uses: readonly SlotName[]) =>
  (names: string, tell: Tell, key: IntentKey, label: TextTriple, own = source) =>
    formRows(names, { tell, key, uses, source: own, label });
