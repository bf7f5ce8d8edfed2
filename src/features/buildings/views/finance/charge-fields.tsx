// What a transaction and a recurring charge have in common: what it is, how much, and who bears it.
import { useAtomValue } from 'jotai';
import type { BuildingTransaction, SplitMethod } from '#core/model/records/building.ts';
import { words } from '#core/model/words.ts';
import { RialField } from '#core/money/rial-field.tsx';
import { useTexts } from '#core/state/language.ts';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { SelectField } from '#core/ui/fields/select-field.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { categoriesOf } from '../../store/buildings.ts';
import { payerOptions, payerText, splitLooks } from './texts.ts';

/**
 * Taken from the record's own type, so the forms can't drift from what a transaction may hold.
 */
type MoneyType = BuildingTransaction['type'];

interface TypeFilterProps {
  value: MoneyType;
  onChanged: (type: MoneyType) => void;
}

/**
 * Holds no state of its own: the choice lives in the form around it. The category sheet uses it as
 * well as ChargeFields, so a change here reaches both. The keys are the values stored in the
 * record, while the labels follow the language.
 */
export function TypeFilter({ value, onChanged }: TypeFilterProps) {
  const t = useTexts();
  return (
    <SegmentedFilter<MoneyType>
      label={t(...words.type)}
      onChanged={onChanged}
      segments={[
        { key: 'hazine', label: t(...words.expense), icon: 'south_west', color: colorOf('danger') },
        { key: 'daramad', label: t(...words.income), icon: 'north_east', color: colorOf('success') },
      ]}
      selectedKey={value}
    />
  );
}

/** Amounts as they are typed. */
export interface ChargeForm {
  readonly categoryId: string;
  /**
   * Kept as text so that an empty or half-typed amount can be held as it is. Turning it into a
   * number is left to the form that owns it, as RecurringFormSheet does with readAmount.
   */
  readonly amountText: string;
  readonly type: MoneyType;
  readonly distributionType: SplitMethod;
  readonly payerType: BuildingTransaction['payerType'];
}

interface ChargeFieldsProps {
  buildingId: string;
  form: ChargeForm;
  /**
   * The split methods on offer, in this order. The caller decides, since not every form can handle
   * all of them: the recurring form leaves out 'custom'.
   */
  methods: readonly SplitMethod[];
  onChanged: (part: Partial<ChargeForm>) => void;
}

/**
 * Fully controlled: each field reports just the one key it changed, and the owner merges that part
 * into its own form. That is why a form with more fields, such as the recurring one with its title
 * and switch, can pass its own change function straight in.
 */
export function ChargeFields({ buildingId, form, methods, onChanged }: ChargeFieldsProps) {
  const t = useTexts();
  // Until the categories are there the select has no options, but the other fields can already be
  // filled in.
  const categories = useAtomValue(categoriesOf(buildingId)).value ?? [];
  const { categoryId, amountText, type, distributionType, payerType } = form;
  return (
    <>
      <SelectField
        label={t(...words.category)}
        onChanged={(next) => onChanged({ categoryId: next })}
        options={categories.map(({ id, name }) => ({ value: id, label: name }))}
        required
        value={categoryId}
      />
      <RialField
        label={t(...words.amount)}
        onChanged={(next) => onChanged({ amountText: next })}
        required
        tone={type === 'hazine' ? 'expense' : 'income'}
        value={amountText}
      />
      <TypeFilter onChanged={(next) => onChanged({ type: next })} value={type} />
      <SelectField
        label={t('نحوه‌ی تقسیم بین واحدها', 'Split method among units', 'طريقة التقسيم بين الوحدات')}
        onChanged={(next) => onChanged({ distributionType: next })}
        options={methods.map((value) => {
          // Title, detail and icon are looked up by method, so each method that a caller passes
          // needs an entry in splitLooks.
          const { icon, title, detail } = splitLooks[value];
          return { value, label: t(...title), subtitle: t(...detail), icon };
        })}
        required
        value={distributionType}
      />
      <SelectField
        label={payerText(t)}
        onChanged={(next) => onChanged({ payerType: next })}
        options={payerOptions(t)}
        required
        value={payerType}
      />
    </>
  );
}
