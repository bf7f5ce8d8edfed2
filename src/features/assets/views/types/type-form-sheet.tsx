// The form of a type of asset that the person prices by hand: a car, a plot of land, shares of the own company.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { assetKindFormLabels } from '#core/model/assets/labels.ts';
import { mostDecimals } from '#core/model/assets/quantity.ts';
import { AssetKind } from '#core/model/enums.ts';
import { newId } from '#core/model/ids.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import type { AssetType } from '#core/model/records/asset-type.ts';
import { words } from '#core/model/words.ts';
import { currencyFormatterProvider } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { assetKindLooks } from '#core/ui/avatars/asset-kinds.ts';
import { CollapsibleSection } from '#core/ui/cards/collapsible-section.tsx';
import { AmountField } from '#core/ui/fields/amount-field.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { NumberStepper } from '#core/ui/fields/number-stepper.tsx';
import { SelectField } from '#core/ui/fields/select-field.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { formOfType, newTypeForm, type TypeForm } from '../../logic/type-form.ts';
import { createType, saveType } from '../../store/types.ts';
import { newTypeText } from '../texts.ts';
import { useInTomans } from './use-in-tomans.ts';

/**
 * With a type the sheet edits it, without one it creates a new one. Title, first contents and the
 * way of saving all follow from that one property.
 */
export function TypeFormSheet({ type }: { type: AssetType | undefined }) {
  const t = useTexts();
  const formatter = useAtomValue(currencyFormatterProvider);
  // A new form starts with a unit already filled in, in the language of the moment. The unit is
  // required but its field sits in the advanced section, so most people need not open that section
  // to save.
  const [form, setForm] = useFormState(() => (type ? formOfType(type) : newTypeForm(t('عدد', 'Piece', 'قطعة'))));
  // `newId` is handed over as a function, so it runs once for as long as the sheet stands, and
  // each try to create carries the same id. An id made inside `save` would make every retry look
  // like a separate creation.
  const [opId] = useState(newId);
  // Turns true at the first try to save and is never set back.
  const [wasTried, setTried] = useState(false);
  // Merges into the state held at that moment and not into `form` of this render, so two changes
  // in quick succession do not undo one another.
  const change = (part: Partial<TypeForm>) => setForm((held) => ({ ...held, ...part }));
  // Both words serve twice: as the label of a field, and as the entry in `missing` when that field
  // holds nothing but blanks.
  const [name, unit] = [t(...words.name), t('واحد', 'Unit', 'الوحدة')];

  // Say a new type is sent with a wrong price and the answer is lost. The first press only calls
  // `createType`. After the price is corrected, the second press calls it again with the same
  // `opId`, then `saveType` writes the corrected form under the id it gave. For an existing type
  // `createType` is skipped and `saveType` runs each time.
  const save = async (signal: AbortSignal) => {
    // Stands before the first await, so that a creation that fails still counts as a try. The
    // `wasTried` read further down is the one of the render in which the press came, so it is
    // still false during the first try.
    setTried(true);
    const id = type?.id ?? (await createType(form, { opId, signal }));
    // An earlier try may have arrived all the same, with what stood here then.
    if (type || wasTried) await saveType(type ?? id, form, signal);
    return id;
  };
  return (
    <FormSheet
      needsServer
      missing={[!form.name.trim() && name, !form.unit.trim() && unit]}
      onSaved={() => showToast({ kind: 'success', title: t('ذخیره شد', 'Saved', 'تم الحفظ') })}
      save={save}
      title={type ? t('ویرایش نوع دارایی', 'Edit asset type', 'تعديل نوع الأصل') : newTypeText(t)}
    >
      <AppTextField label={name} onChanged={(text) => change({ name: text })} required value={form.name} />
      <SelectField
        label={t(...words.category)}
        onChanged={(category) => change({ category })}
        options={AssetKind.map((kind) => ({
          value: kind,
          label: t(...assetKindFormLabels[kind]),
          icon: assetKindLooks[kind].icon,
        }))}
        value={form.category}
      />
      <AmountField
        label={t('قیمت هر واحد', 'Unit price', 'سعر الوحدة')}
        note={
          useInTomans(form.price) ??
          t(
            'اختیاری؛ ارزش دارایی‌های این نوع = مقدار × همین قیمت',
            'Optional; holdings of this type are valued as amount × this price',
            'اختياري؛ تُقيَّم أصول هذا النوع بالمقدار × هذا السعر',
          )
        }
        onChanged={(price) => change({ price })}
        unit={formatter.symbolOf(rialCurrencyId)}
        value={form.price}
      />
      <CollapsibleSection
        icon="tune"
        subtitle={t('اختیاری', 'Optional', 'اختياري')}
        title={t('موارد پیشرفته', 'Advanced options', 'خيارات متقدمة')}
      >
        <div className="flex flex-col gap-14">
          <AppTextField
            hint={t('مثلاً عدد یا متر', 'e.g. piece or metre', 'مثلًا قطعة أو متر')}
            label={unit}
            onChanged={(text) => change({ unit: text })}
            required
            value={form.unit}
          />
          <NumberStepper
            label={t('رقم اعشار مقدار', 'Amount decimal digits', 'أرقام الكسر العشري للمقدار')}
            max={mostDecimals}
            onChanged={(decimals) => change({ decimals })}
            value={form.decimals}
          />
        </div>
      </CollapsibleSection>
    </FormSheet>
  );
}
