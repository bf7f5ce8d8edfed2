// Each sort of field that the form of a record can have, and each sort of filter of a list.
import { useState } from 'react';
import { words } from '#core/model/words.ts';
import { FilterField } from './filters/filter-field.tsx';
import type { Chosen, ListFilter } from './filters/list-filters.ts';
import { type FormField, RecordField } from './form-fields.tsx';

/**
 * One property for each field below, with null where a field can be without a value.
 */
interface Sample {
  readonly title: string;
  readonly share: number | null;
  readonly amount: number;
  readonly place: number;
  readonly isActive: boolean;
  readonly kind: string | null;
  readonly audience: string | null;
  readonly until: string | null;
  readonly keywords: readonly string[];
}

/**
 * Shared by fields and filters. The keys "good" and "bad" are what is stored; the texts are only
 * shown.
 */
const kinds = { good: ['خوب', 'Good', 'جيد'], bad: ['بد', 'Bad', 'سيئ'] } as const;

/**
 * The names are checked against `Sample`, so a field can't point at a property that isn't there.
 * Each kind stands here once, and the list below uses the kind as its React key: a second field of
 * the same kind would need another key.
 */
const fields: readonly FormField<Sample>[] = [
  { kind: 'text', name: 'title', label: words.title, required: true },
  { kind: 'number', name: 'share', label: ['سهم', 'Share', 'الحصة'], decimal: true },
  { kind: 'amount', name: 'amount', label: words.amount },
  { kind: 'step', name: 'place', label: ['ترتیب', 'Place', 'الترتيب'], most: 9 },
  { kind: 'choice', name: 'kind', label: words.type, options: kinds },
  {
    kind: 'pick',
    name: 'audience',
    label: ['گیرندگان', 'Recipients', 'المستلمون'],
    options: kinds,
    none: words.all,
    // Depends on the choice field just before it. The sample starts with "good", so the condition
    // holds at first and fails once "bad" is chosen.
    when: ({ kind }) => kind !== 'bad',
  },
  { kind: 'date', name: 'until', label: words.date, moment: 'last', none: words.noDate },
  { kind: 'words', name: 'keywords', label: ['کلیدواژه‌ها', 'Keywords', 'الكلمات المفتاحية'] },
  { kind: 'switch', name: 'isActive', label: ['فعال', 'Active', 'نشط'] },
];

/**
 * Here the key identifies both the choice and the rendered row, so two filters must not share one.
 * The switch has an empty query because only the fields are shown and no list is asked for.
 */
const filters: readonly ListFilter[] = [
  { kind: 'segments', key: 'kind', label: words.type, options: kinds },
  { kind: 'several', key: 'kinds', label: words.category, options: kinds },
  { kind: 'pick', key: 'one', label: words.name, options: kinds },
  { kind: 'days', key: 'at', label: words.date },
  { kind: 'switch', key: 'isActive', label: ['فعال', 'Active', 'نشط'], query: {} },
];

/**
 * All fields edit one sample in memory. Each hands back only its own part, which is merged over
 * the latest state, so the fields that depend on others see the change on the next render.
 */
export const FormFields = () => {
  const [sample, setSample] = useState<Sample>({
    title: '',
    share: 0.07,
    amount: 1200,
    place: 1,
    isActive: true,
    kind: 'good',
    audience: null,
    until: null,
    keywords: ['طلا'],
  });
  return (
    <div className="flex flex-col gap-14">
      {fields.map((field) => (
        <RecordField
          change={(part) => setSample((held) => ({ ...held, ...part }))}
          field={field}
          key={field.kind}
          record={sample}
        />
      ))}
    </div>
  );
};

/**
 * Uses `FilterField` directly, without `useFilters`, so each choice takes effect at once in local
 * state.
 */
export const Filters = () => {
  // Two filters start with a choice and the others with none, so both states can be seen. "bad" is
  // a list of one for the filter that takes several; with both chosen it would read "bad,good".
  const [chosen, setChosen] = useState<Chosen>({ kind: 'good', kinds: 'bad' });
  return (
    <div className="flex flex-col gap-14">
      {filters.map((filter) => (
        <FilterField
          chosen={chosen[filter.key]}
          filter={filter}
          key={filter.key}
          onChosen={(value) => setChosen({ ...chosen, [filter.key]: value })}
        />
      ))}
    </div>
  );
};
