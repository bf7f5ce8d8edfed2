// The fields of a record's form as rows of a table. A field of a new sort is one more case here; one that no other form
// has draws itself.
import type { ComponentType } from 'react';
import type { TextTriple } from '#core/model/language.ts';
import { amountText, readAmount, tomanCurrencyId } from '#core/model/money.ts';
import { MoneyField } from '#core/money/money-field.tsx';
import { useTexts } from '#core/state/language.ts';
import { AppTextField, type KeyboardType } from '#core/ui/fields/app-text-field.tsx';
import { NumberStepper } from '#core/ui/fields/number-stepper.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { WordsField } from '#core/ui/fields/words-field.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import type { Choices } from './choices.ts';
import { DayField } from './day-field.tsx';
import { Labelled } from './labelled.tsx';
import { NumberField } from './number-field.tsx';
import { PickField } from './pick-field.tsx';

/** The names of those fields of a record that hold such values. */
type Named<T, V> = { [K in keyof T & string]: T[K] extends V ? K : never }[keyof T & string];

interface Described {
  readonly label: TextTriple;
  readonly help?: TextTriple;
  readonly required?: boolean;
}

interface TextLine<T> extends Described {
  readonly kind: 'text';
  readonly name: Named<T, string | null>;
  /** What is written in Latin letters in every language: an address, a code. */
  readonly latin?: boolean;
  readonly keyboard?: KeyboardType;
  /** So many are seen at once; one when left out. */
  readonly lines?: number;
  readonly problem?: (value: string, record: T) => TextTriple | undefined;
}

interface NumberLine<T> extends Described {
  readonly kind: 'number';
  readonly name: Named<T, number | null>;
  readonly decimal?: boolean;
  readonly problem?: (value: number, record: T) => TextTriple | undefined;
}

/** In tomans; an empty one is 0. */
interface AmountLine<T> extends Described {
  readonly kind: 'amount';
  readonly name: Named<T, number>;
}

/** A small whole number, such as a place in a list. */
interface StepLine<T> {
  readonly kind: 'step';
  readonly name: Named<T, number>;
  readonly label: TextTriple;
  readonly least?: number;
  readonly most: number;
}

interface SwitchLine<T> extends Omit<Described, 'required'> {
  readonly kind: 'switch';
  readonly name: Named<T, boolean>;
}

interface ChoiceLine<T> extends Described {
  readonly kind: 'choice';
  readonly name: Named<T, string | null>;
  readonly options: Readonly<Record<string, TextTriple>>;
}

/** What stands in another list, such as the role of a person. */
interface PickLine<T> extends Described {
  readonly kind: 'pick';
  readonly name: Named<T, string | null>;
  readonly options: Choices;
  /** What it means that nothing is chosen; without it, what was chosen can only be changed. */
  readonly none?: TextTriple;
  readonly problem?: (value: string, record: T) => TextTriple | undefined;
}

interface DateLine<T> extends Described {
  readonly kind: 'date';
  readonly name: Named<T, string | null>;
  /** Left out, it is the day itself, the same one wherever somebody is; otherwise the first or the last moment of it. */
  readonly moment?: 'first' | 'last';
  /** What it means that there is none, where a date may be taken back. */
  readonly none?: TextTriple;
}

/** Several short ones, such as keywords. */
interface WordsLine<T> extends Described {
  readonly kind: 'words';
  readonly name: Named<T, readonly string[]>;
  readonly problem?: (words: readonly string[]) => TextTriple | undefined;
}

export interface OwnFieldProps<T> {
  readonly record: T;
  readonly change: (part: Partial<T>) => void;
}

interface OwnField<T> {
  readonly kind: 'own';
  readonly View: ComponentType<OwnFieldProps<T>>;
  /** The name of what it still waits for. */
  readonly missing?: (record: T) => TextTriple | undefined;
}

/** Begins a part of a long form. */
interface Heading {
  readonly kind: 'heading';
  readonly label: TextTriple;
}

type Asking<T> = TextLine<T> | NumberLine<T> | ChoiceLine<T> | PickLine<T> | DateLine<T> | WordsLine<T>;
type AnyField<T> = Asking<T> | AmountLine<T> | StepLine<T> | SwitchLine<T> | OwnField<T> | Heading;
export type FormField<T> = AnyField<T> & {
  /** Whether the record has this field at all; it keeps what it holds while it is not shown. */
  readonly when?: (record: T) => boolean;
};

const asking: readonly FormField<never>['kind'][] = ['text', 'number', 'choice', 'pick', 'date', 'words'];
const asks = <T,>(field: FormField<T>): field is Asking<T> => asking.includes(field.kind);

/** The name of a field that keeps the form from being saved. */
export function missingIn<T>(field: FormField<T>, record: T): TextTriple | undefined {
  if (field.when?.(record) === false) return;
  if (field.kind === 'own') return field.missing?.(record);
  if (field.kind === 'amount') return field.required && !record[field.name] ? field.label : undefined;
  if (!asks(field)) return;
  const isWrong = Number.isNaN(record[field.name]) || problemOf(field, record) !== undefined;
  return isWrong || (field.required && isEmpty(record[field.name])) ? field.label : undefined;
}

/** Also for a list without words. */
const isEmpty = (value: unknown) => value === null || String(value).trim() === '';

function problemOf<T>(field: Asking<T>, record: T): TextTriple | undefined {
  const value = record[field.name];
  if (isEmpty(value) || !('problem' in field)) return;
  return (field.problem as ((value: unknown, record: T) => TextTriple | undefined) | undefined)?.(value, record);
}

interface RecordFieldProps<T> extends OwnFieldProps<T> {
  readonly field: FormField<T>;
}

export function RecordField<T>({ field, record, change }: RecordFieldProps<T>) {
  const t = useTexts();
  if (field.when?.(record) === false) return null;
  if (field.kind === 'own') return <field.View change={change} record={record} />;
  const label = t(...field.label);
  if (field.kind === 'heading') return <PartHeading>{label}</PartHeading>;
  const { name } = field;
  const value = record[name];
  const set = (next: unknown) => change({ [name]: next } as Partial<T>);
  if (field.kind === 'amount') {
    return (
      <MoneyField
        currencyId={tomanCurrencyId}
        label={label}
        note={field.help && t(...field.help)}
        onChanged={(text) => set(readAmount(text))}
        value={value ? amountText(value as number) : ''}
      />
    );
  }
  if (field.kind === 'step') {
    return (
      <NumberStepper label={label} max={field.most} min={field.least ?? 0} onChanged={set} value={value as number} />
    );
  }
  const help = field.help && t(...field.help);
  if (field.kind === 'switch') {
    return <SwitchRow onChanged={set} subtitle={help} title={label} value={value as boolean} />;
  }
  if (field.kind === 'choice') {
    const segments = Object.entries(field.options).map(([key, option]) => ({ key, label: t(...option) }));
    return (
      <Labelled label={label}>
        <SegmentedFilter label={label} onChanged={set} segments={segments} selectedKey={value as string | null} />
      </Labelled>
    );
  }
  const problem = problemOf(field, record);
  const shared = { label, required: field.required, errorText: problem && t(...problem), helperText: help };
  if (field.kind === 'pick') {
    return (
      <PickField {...shared} choices={field.options} none={field.none} onChanged={set} value={value as string | null} />
    );
  }
  if (field.kind === 'date') {
    return (
      <DayField {...shared} moment={field.moment} none={field.none} onChanged={set} value={value as string | null} />
    );
  }
  if (field.kind === 'words') return <WordsField {...shared} onChanged={set} value={value as readonly string[]} />;
  if (field.kind === 'number') {
    return <NumberField {...shared} decimal={field.decimal} onChanged={set} value={value as number | null} />;
  }
  return (
    <AppTextField
      {...shared}
      keyboardType={field.keyboard}
      maxLines={field.lines}
      minLines={field.lines}
      onChanged={set}
      textDirection={field.latin ? 'ltr' : undefined}
      value={(value as string | null) ?? ''}
    />
  );
}
