// The form of a property: what it is, where it stands, how large it is and what it cost.

import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { yearBuiltIn } from '#core/model/buildings/year-built.ts';
import { newId } from '#core/model/ids.ts';
import { readAmount } from '#core/model/money.ts';
import type { Property } from '#core/model/records/property.ts';
import { CurrencyField } from '#core/money/currency-field.tsx';
import { usePlainMoney } from '#core/money/index.ts';
import { MoneyField } from '#core/money/money-field.tsx';
import { useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { AmountField } from '#core/ui/fields/amount-field.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { validYearText, YearBuiltField } from '#core/ui/fields/year-built-field.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { usualCurrencyProvider } from '#features/transactions/index.ts';
import {
  formOfProperty,
  hasYear,
  newPropertyForm,
  type PropertyForm,
  pricesIn,
  priceText,
} from '../logic/property-form.ts';
import { propertyTypes } from '../logic/property-types.ts';
import { saveProperty } from '../store/properties.ts';
import { LiveEstimate } from './live-estimate.tsx';
import { LocationField } from './location-field.tsx';
import { newPropertyText, perMeterText, placeText } from './texts.ts';

/**
 * One sheet for both uses: without a property it creates, with one it edits. All input lives in a
 * single form object, and each field sends back only the part it changed. Area and price stay as
 * typed text there and are read as numbers where a number is needed. The property itself goes
 * along to saveProperty and the price fields, which take both the form and the stored record.
 */
export function PropertyFormSheet({ property }: { property: Property | undefined }) {
  const t = useTexts();
  const today = useAtomValue(todayProvider);
  const usualCurrencyId = useAtomValue(usualCurrencyProvider);
  // Made once, when the sheet mounts, and kept through later renders. If a new id were made on
  // each render, two attempts to save the same new property would carry different ids.
  const [id] = useState(() => property?.id ?? newId());
  const [form, setForm] = useFormState(() => (property ? formOfProperty(property) : newPropertyForm(usualCurrencyId)));
  // Merges into the form as it is held at that moment, not as it was at the last render, so two
  // changes in quick succession don't undo each other.
  const change = (part: Partial<PropertyForm>) => setForm((held) => ({ ...held, ...part }));
  const { propertyType, area, spot, currencyId } = form;
  const areaName = t('متراژ (متر²)', 'Area (m²)', 'المساحة (م²)');
  // Area is text, so it is read first; a text that reads as 0 counts as missing, just like an
  // untouched field.
  const hasArea = readAmount(area) > 0;
  // Three outcomes matter here. Null means that there is no year to give, as for a type without
  // one, and doesn't hinder saving. Undefined means that the typed year can't be used, and puts
  // the hint about a valid year among the missing things. Otherwise it is the year itself.
  const yearBuilt = hasYear(form) ? yearBuiltIn(form.yearText, today) : null;
  // Entries of missing are either false or the name of what still has to be filled in. The
  // estimate appears once there are both a spot and an area. Its key joins type, area, coordinates
  // and currency, so a change to one of them mounts a new LiveEstimate, and no state from the
  // earlier inputs is carried over. An unusable year reaches it as null.
  return (
    <FormSheet
      missing={[!hasArea && areaName, !spot && placeText(t), yearBuilt === undefined && validYearText(t)]}
      save={() => saveProperty(form, id, property)}
      title={property ? t('ویرایش ملک', 'Edit property', 'تعديل العقار') : newPropertyText(t)}
    >
      <SegmentedFilter
        label={t('نوع ملک', 'Type of property', 'نوع العقار')}
        onChanged={(chosen) => change({ propertyType: chosen })}
        segments={Object.entries(propertyTypes).map(([key, { name, icon }]) => ({ key, label: t(...name), icon }))}
        selectedKey={propertyType}
      />
      <AppTextField
        label={t('عنوان (اختیاری)', 'Name (optional)', 'الاسم (اختياري)')}
        onChanged={(title) => change({ title })}
        prefixIcon="badge"
        value={form.title}
      />
      <AmountField decimal label={areaName} onChanged={(typed) => change({ area: typed })} required value={area} />
      {hasYear(form) && <YearBuiltField onChanged={(yearText) => change({ yearText })} value={form.yearText} />}
      <LocationField onChanged={(chosen) => change({ spot: chosen })} value={spot} />
      <PriceFields form={form} onChanged={change} property={property} />
      {spot && hasArea && (
        <LiveEstimate
          area={area}
          currencyId={currencyId}
          key={[propertyType, area, spot.latitude, spot.longitude, currencyId].join(' ')}
          propertyType={propertyType}
          spot={spot}
          yearBuilt={yearBuilt ?? null}
        />
      )}
      <AppTextField
        label={t('توضیحات', 'Notes', 'ملاحظات')}
        maxLines={4}
        onChanged={(description) => change({ description })}
        value={form.description}
      />
    </FormSheet>
  );
}

/**
 * The stored property comes along with the form because priceText and pricesIn work from both; for
 * a new property it is undefined.
 */
interface PriceFieldsProps {
  form: PropertyForm;
  property: Property | undefined;
  onChanged: (part: Partial<PropertyForm>) => void;
}

/**
 * One price is typed and the other is shown below it. The part holds no state of its own: what it
 * displays is worked out from the form on each render, and each change goes up through onChanged.
 */
function PriceFields({ form, property, onChanged }: PriceFieldsProps) {
  const t = useTexts();
  const money = usePlainMoney();
  const { priceOf, currencyId } = form;
  const names = { perMeter: perMeterText(t), total: t('قیمت کل', 'Total price', 'السعر الإجمالي') };
  // The text for the field isn't simply typedPrice, which is null until somebody types; priceText
  // settles what stands there in either case.
  const text = priceText(form, property);
  const { perMeter, total } = pricesIn(form, property);
  // The counterpart of the field: with 'perMeter' chosen this line gives the total, with 'total'
  // chosen the price per m². It is shown only when the total is above 0, so an empty price gives
  // no line of zeros.
  const other =
    priceOf === 'perMeter'
      ? `${t('کل', 'Total', 'الإجمالي')}: ${money.own(total, currencyId)}`
      : `${t('هر متر', 'Per m²', 'للمتر')}: ${money.own(perMeter, currencyId)}`;
  // Switching between the two prices sends only priceOf and leaves typedPrice as it is. A new
  // currency brings its own amountText, which is taken over only if a price was typed. While
  // typedPrice is null, the condition gives false, spreading false adds no key, and only
  // currencyId changes.
  return (
    <section className="flex flex-col gap-12">
      <PartHeading>{t('قیمت خرید', 'Purchase price', 'سعر الشراء')}</PartHeading>
      <SegmentedFilter
        onChanged={(chosen) => onChanged({ priceOf: chosen })}
        segments={[
          { key: 'perMeter', label: names.perMeter },
          { key: 'total', label: names.total },
        ]}
        selectedKey={priceOf}
      />
      <MoneyField
        currencyId={currencyId}
        label={names[priceOf]}
        onChanged={(typedPrice) => onChanged({ typedPrice })}
        value={text}
      />
      {total > 0 && (
        <p className="-mt-6 flex items-center gap-6 ps-14 text-caption text-text-secondary">
          <Icon name="calculate" size={14} />
          <bdi>{other}</bdi>
        </p>
      )}
      <CurrencyField
        amountText={text}
        onChanged={({ currencyId: chosen, amountText }) =>
          // What was paid keeps its number until somebody types another.
          onChanged({ currencyId: chosen, ...(form.typedPrice !== null && { typedPrice: amountText }) })
        }
        value={currencyId}
      />
    </section>
  );
}
