// A unit of a building, and who owns and rents it.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { localizedDigits } from '#core/model/format.ts';
import { newId } from '#core/model/ids.ts';
import { numberOrNull } from '#core/model/json.ts';
import type { AppLanguage } from '#core/model/language.ts';
import { BuildingUnit, Occupancy, UnitRole } from '#core/model/records/building.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AmountField } from '#core/ui/fields/amount-field.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { NumberStepper } from '#core/ui/fields/number-stepper.tsx';
import { SelectField } from '#core/ui/fields/select-field.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { useAttempt } from '#core/ui/messages/use-attempt.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { occupancies, parkingText, storageText } from '../../logic/texts.ts';
import { wholeNumberIn } from '../../logic/whole-number.ts';
import { unitsOf } from '../../store/buildings.ts';
import { savePart } from '../../store/changes.ts';
import { WholeNumberField } from '../whole-number-field.tsx';
import { assignText, UnitPersonSection } from './unit-person-section.tsx';

/** Numbers as they are typed. */
interface UnitForm {
  /**
   * The number is set with a stepper, not typed, so it needs no parsing and cannot be left blank.
   */
  readonly unitNumber: number;
  readonly title: string;
  readonly status: Occupancy;
  /**
   * Kept as text, like area and occupants, so that an empty or half-typed entry can stay in its
   * field. It is turned into a number only when the unit to save is put together.
   */
  readonly floor: string;
  readonly area: string;
  readonly occupants: string;
  readonly hasParking: boolean;
  readonly hasStorage: boolean;
}

/**
 * Turns a stored unit into what the fields show. Null becomes an empty text, and floor and
 * occupants get the digits of the language: floor 3 is "3" in English and "۳" in Persian. The area
 * is only turned into text, without changing its digits.
 */
const formOf = ({ title, floor, area, occupantCount, ...unit }: BuildingUnit, language: AppLanguage): UnitForm => ({
  ...unit,
  title: title ?? '',
  floor: localizedDigits(String(floor ?? ''), language),
  area: String(area ?? ''),
  occupants: localizedDigits(String(occupantCount ?? ''), language),
});

/**
 * Limits the stepper and the proposed number alike, so the form never proposes a number that the
 * stepper does not allow.
 */
const largestNumber = 999;

interface UnitFormSheetProps {
  buildingId: string;
  unit: BuildingUnit | undefined;
}

export function UnitFormSheet({ buildingId, unit }: UnitFormSheetProps) {
  const t = useTexts();
  const language = useLanguage();
  // Until the units have arrived the list counts as empty, and a new unit opened at that moment is
  // proposed as number 1.
  const { value: others = [] } = useAtomValue(unitsOf(buildingId));
  // Worked out once, when the sheet opens. Otherwise every render would make another id, and the
  // proposed number would jump when the list changes. The proposal is one above the highest number
  // and fills no gaps: 1, 2 and 7 lead to 8, an empty building to 1, and 999 stays 999. The 0 in
  // Math.max matters, as without any argument it would give minus infinity.
  const [begun] = useState(() => {
    const last = Math.max(0, ...others.map(({ unitNumber }) => unitNumber));
    return unit ?? BuildingUnit.read({ id: newId(), unitNumber: Math.min(last + 1, largestNumber) });
  });
  const [form, setForm] = useFormState(() => formOf(begun, language));
  const opId = useAttempt(form);
  // Held outside the form, so a typed number never becomes part of the unit that is saved. Here it
  // serves only to hold back saving while it has not been dealt with.
  const [mobiles, setMobiles] = useState<Readonly<Record<UnitRole, string>>>({ owner: '', resident: '' });
  // Merges into the state as it stands at that moment, not as this render saw it, so two changes
  // in quick succession both survive.
  const change = (part: Partial<UnitForm>) => setForm((held) => ({ ...held, ...part }));
  // Undefined marks text that is no valid whole number and blocks saving, while null passes as
  // nothing entered. A negative number is accepted for the floor but reported for the occupants.
  const [floor, occupantCount] = [wholeNumberIn(form.floor), wholeNumberIn(form.occupants)];
  const { unitNumber, title, status, hasParking, hasStorage } = form;
  // Starts from the unit as it was opened, so its id and whatever this form does not edit are
  // kept; the entered values then replace the rest. A title of blanks becomes null. An unreadable
  // floor or occupant count becomes null here too, but is not saved like that, because missing
  // names it first.
  const entered: BuildingUnit = {
    ...begun,
    unitNumber,
    status,
    hasParking,
    hasStorage,
    title: title.trim() || null,
    floor: floor ?? null,
    area: numberOrNull(form.area),
    occupantCount: occupantCount ?? null,
  };
  // Saving passes the entered unit together with the one that was opened, which is undefined for a
  // new unit. The sections for owner and resident appear only for an existing unit, so for a new
  // one the typed mobile numbers stay empty and cannot hold back saving.
  return (
    <FormSheet
      needsServer
      missing={[
        floor === undefined && t('طبقه‌ی درست', 'a valid floor', 'طابق صحيح'),
        (occupantCount === undefined || (occupantCount ?? 0) < 0) &&
          t('تعداد نفرات درست', 'a valid number of occupants', 'عدد أفراد صحيح'),
        // Saving the unit invites nobody: a number that was only typed would be lost.
        ...UnitRole.map((role) => mobiles[role].trim() !== '' && assignText(t, role)),
      ]}
      onSaved={() => showToast({ kind: 'success', icon: 'check', title: t('ذخیره شد', 'Saved', 'تم الحفظ') })}
      save={(signal) => savePart('unit', buildingId, entered, { opId, signal }, unit)}
      title={unit ? t('ویرایش واحد', 'Edit unit', 'تعديل الوحدة') : t('واحد جدید', 'New unit', 'وحدة جديدة')}
    >
      <NumberStepper
        label={t('شماره واحد', 'Unit number', 'رقم الوحدة')}
        max={largestNumber}
        min={1}
        onChanged={(next) => change({ unitNumber: next })}
        value={unitNumber}
      />
      <AppTextField
        label={t('عنوان واحد (اختیاری)', 'Unit title (optional)', 'عنوان الوحدة (اختياري)')}
        onChanged={(next) => change({ title: next })}
        value={title}
      />
      <SelectField
        label={t('وضعیت واحد', 'Unit status', 'حالة الوحدة')}
        onChanged={(next) => change({ status: next })}
        options={Occupancy.map((value) => ({ value, label: t(...occupancies[value].label) }))}
        value={status}
      />
      <WholeNumberField
        label={t('طبقه (اختیاری)', 'Floor (optional)', 'الطابق (اختياري)')}
        onChanged={(next) => change({ floor: next })}
        value={form.floor}
      />
      <AmountField
        decimal
        label={t('متراژ (اختیاری)', 'Area (optional)', 'المساحة (اختياري)')}
        onChanged={(area) => change({ area })}
        unit={t('متر مربع', 'm²', 'م²')}
        value={form.area}
      />
      <WholeNumberField
        label={t('تعداد نفرات (اختیاری)', 'Occupants (optional)', 'عدد الأفراد (اختياري)')}
        onChanged={(next) => change({ occupants: next })}
        value={form.occupants}
      />
      <SwitchRow onChanged={(next) => change({ hasParking: next })} title={parkingText(t)} value={hasParking} />
      <SwitchRow onChanged={(next) => change({ hasStorage: next })} title={storageText(t)} value={hasStorage} />
      {unit &&
        UnitRole.map((role) => (
          <UnitPersonSection
            buildingId={buildingId}
            key={role}
            mobile={mobiles[role]}
            onMobile={(typed) => setMobiles((held) => ({ ...held, [role]: typed }))}
            opened={unit}
            unitRole={role}
          />
        ))}
    </FormSheet>
  );
}
