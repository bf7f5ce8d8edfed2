// What the units are charged with every month, defined once.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { newId } from '#core/model/ids.ts';
import { amountText, readAmount } from '#core/model/money.ts';
import { RecurringCharge, SplitMethod } from '#core/model/records/building.ts';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { useAttempt } from '#core/ui/messages/use-attempt.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { categoriesOf } from '../../store/buildings.ts';
import { savePart } from '../../store/changes.ts';
import { ChargeFields, type ChargeForm } from './charge-fields.tsx';
import { newRecurringText } from './texts.ts';

interface RecurringForm extends ChargeForm {
  readonly title: string;
  readonly active: boolean;
}

/**
 * The sheet has no place to enter a share for each unit, so splitting by hand is not offered.
 * Worked out once for the module, because it depends on nothing in the form.
 */
const methods = SplitMethod.filter((method) => method !== 'custom');

interface RecurringFormSheetProps {
  buildingId: string;
  charge: RecurringCharge | undefined;
}

export function RecurringFormSheet({ buildingId, charge }: RecurringFormSheetProps) {
  const t = useTexts();
  // The first category is the suggestion for a new charge. It is undefined when the list is empty
  // or not yet loaded.
  const [first] = useAtomValue(categoriesOf(buildingId)).value ?? [];
  // Held in state so that the record under edit stays the same while the sheet is open. Otherwise
  // a new charge would get another id on every render, and a later change in the categories could
  // swap the suggested one.
  const [begun] = useState(() => charge ?? RecurringCharge.read({ id: newId(), categoryId: first?.id }));
  // The form carries all of the record plus the texts being typed. A null title becomes an empty
  // string for the text field, and an amount of 0 starts as an empty field, so nobody has to
  // delete a zero first.
  const [form, setForm] = useFormState<RecurringForm>(() => ({
    ...begun,
    title: begun.title ?? '',
    amountText: begun.mablagh > 0 ? amountText(begun.mablagh) : '',
  }));
  const opId = useAttempt(form);
  const change = (part: Partial<RecurringForm>) => setForm((held) => ({ ...held, ...part }));
  // Takes the typed texts out; what remains in terms is the rest of the record, with the choices
  // made in ChargeFields. The typed amount must not end up in what is saved.
  const { amountText: typed, title, active, ...terms } = form;
  const mablagh = readAmount(typed);
  // The order matters: terms still holds the amount the charge began with, so the amount just read
  // has to come after it. A title of spaces only becomes null, and the list then shows the
  // category's name. An amount of 0 or less is reported as missing.
  const entered: RecurringCharge = { ...begun, ...terms, active, mablagh, title: title.trim() || null };
  return (
    <FormSheet
      needsServer
      missing={[mablagh <= 0 && t(...words.amount)]}
      save={(signal) => savePart('recurring-charge', buildingId, entered, { opId, signal }, charge)}
      title={charge ? t('ویرایش شارژِ دوره‌ای', 'Edit recurring charge', 'تعديل الرسوم الدورية') : newRecurringText(t)}
    >
      <AppTextField
        label={t(
          'عنوان (اختیاری، مثلاً شارژ ماهیانه)',
          'Title (optional, e.g. monthly charge)',
          'العنوان (اختياري، مثل الرسوم الشهرية)',
        )}
        onChanged={(next) => change({ title: next })}
        value={title}
      />
      <ChargeFields buildingId={buildingId} form={form} methods={methods} onChanged={change} />
      <SwitchRow onChanged={(next) => change({ active: next })} title={t('فعال', 'Active', 'مفعّل')} value={active} />
    </FormSheet>
  );
}
