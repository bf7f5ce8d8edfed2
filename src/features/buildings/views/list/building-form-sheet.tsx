// What a building is: where it stands, how large it is, and what belongs to it.
import { useEffect } from 'react';
import { yearBuiltIn } from '#core/model/buildings/year-built.ts';
import { newId } from '#core/model/ids.ts';
import { numberOrNull } from '#core/model/json.ts';
import { Building } from '#core/model/records/building.ts';
import { now } from '#core/platform/phone.ts';
import { useTexts } from '#core/state/language.ts';
import { AmountField } from '#core/ui/fields/amount-field.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { NumberStepper } from '#core/ui/fields/number-stepper.tsx';
import { SelectField } from '#core/ui/fields/select-field.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { validYearText, YearBuiltField } from '#core/ui/fields/year-built-field.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { useAttempt } from '#core/ui/messages/use-attempt.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { setTourFieldFilled, TourTarget } from '#core/ui/pages/tour-target.tsx';
import { buildingTypes, newBuildingText, parkingText, storageText } from '../../logic/texts.ts';
import { saveBuilding } from '../../store/changes.ts';

/** Numbers as they are typed. */
interface BuildingForm extends Omit<Building, 'yearBuilt' | 'defaultUnitArea' | 'description' | 'floorCount'> {
  /**
   * Never null here, unlike in the record, because the stepper needs a number to count from.
   */
  readonly floorCount: number;
  readonly description: string;
  /**
   * Kept as text so that a half-typed year can stay in the field; it is read as a year only for
   * the check and for saving.
   */
  readonly year: string;
  readonly area: string;
}

/**
 * A building that does not exist yet starts with a new id and one unit. Missing numbers and texts
 * become empty fields, and a missing floor count becomes 1, so saving such a building stores 1
 * floor.
 */
function formOf(building: Building | undefined): BuildingForm {
  const { yearBuilt, defaultUnitArea, floorCount, description, ...rest } =
    building ?? Building.read({ id: newId(), unitCount: 1 });
  return {
    ...rest,
    floorCount: floorCount ?? 1,
    description: description ?? '',
    year: String(yearBuilt ?? ''),
    area: String(defaultUnitArea ?? ''),
  };
}

/**
 * The way back from formOf. Texts are trimmed, and a description of nothing but spaces becomes
 * null. A year that cannot be read would also become null here, which is why the form lists it as
 * missing beforehand.
 */
const buildingOf = ({ year, area, ...form }: BuildingForm): Building => ({
  ...form,
  name: form.name.trim(),
  address: form.address.trim(),
  plaque: form.plaque.trim(),
  description: form.description.trim() || null,
  yearBuilt: yearBuiltIn(year, now()) ?? null,
  defaultUnitArea: numberOrNull(area),
});

export function BuildingFormSheet({ building }: { building: Building | undefined }) {
  const t = useTexts();
  // Passed as a function, so that making the first form, with its new id, is left to the form
  // state and not done in the call itself.
  const [form, setForm] = useFormState(() => formOf(building));
  const opId = useAttempt(form);
  // Takes only the fields that changed and lays them over the form held at that moment, so that
  // each field can report its own value alone.
  const change = (part: Partial<BuildingForm>) => setForm((held) => ({ ...held, ...part }));
  // Used both on the fields and in the list of what is missing, so the message names a field
  // exactly as the form does.
  const labels = {
    name: t('نام ساختمان', 'Building name', 'اسم المبنى'),
    address: t('آدرس', 'Address', 'العنوان'),
    plaque: t('پلاک', 'House no.', 'رقم المبنى'),
  };
  // Only undefined counts as unreadable; any other result passes, null included.
  const isYear = yearBuiltIn(form.year, now()) !== undefined;
  // Spaces alone do not fill a field, in line with the trimming before the save. The names on the
  // left must keep the order of the fields on the right.
  const [hasName, hasAddress, hasPlaque] = [form.name, form.address, form.plaque].map((text) => text.trim() !== '');
  // Tells the tour whether its step is done. The effect depends on the yes or no and not on the
  // text, so it runs at the start and when the field becomes filled or empty, not at every letter.
  // The key has to equal the stepKey of the field's TourTarget below.
  useEffect(() => setTourFieldFilled('building.form.name', hasName!), [hasName]);
  useEffect(() => setTourFieldFilled('building.form.address', hasAddress!), [hasAddress]);
  useEffect(() => setTourFieldFilled('building.form.plaque', hasPlaque!), [hasPlaque]);

  // Name, address and plaque share one loop, which builds each step key from the field name;
  // renaming a field there must be matched in the effects above. Entries of `missing` that are
  // false stand for fields in order. The building as it was opened goes to the save beside the
  // edited one, and is undefined for a new building.
  return (
    <FormSheet
      needsServer
      missing={[
        !hasName && labels.name,
        !hasAddress && labels.address,
        !hasPlaque && labels.plaque,
        !isYear && validYearText(t),
      ]}
      save={(signal) => saveBuilding(buildingOf(form), { opId, signal }, building)}
      title={building ? t('ویرایش ساختمان', 'Edit building', 'تعديل المبنى') : newBuildingText(t)}
      tour="building.form"
    >
      {(['name', 'address', 'plaque'] as const).map((field) => (
        <TourTarget key={field} stepKey={`building.form.${field}`}>
          <AppTextField
            label={labels[field]}
            onChanged={(text) => change({ [field]: text })}
            prefixIcon={({ name: 'apartment', address: 'place', plaque: 'tag' } as const)[field]}
            required
            value={form[field]}
          />
        </TourTarget>
      ))}
      <TourTarget stepKey="building.form.type">
        <SelectField
          label={t('نوع ساختمان', 'Building type', 'نوع المبنى')}
          onChanged={(buildingType) => change({ buildingType })}
          options={Object.entries(buildingTypes).map(([value, label]) => ({ value, label: t(...label) }))}
          value={form.buildingType}
        />
      </TourTarget>
      <div className="flex flex-wrap gap-12">
        <TourTarget stepKey="building.form.unitCount">
          <div className="min-w-fit flex-1">
            <NumberStepper
              label={t('تعداد واحد', 'Number of units', 'عدد الوحدات')}
              max={999}
              min={1}
              onChanged={(unitCount) => change({ unitCount })}
              value={form.unitCount}
            />
          </div>
        </TourTarget>
        <TourTarget stepKey="building.form.floorCount">
          <div className="min-w-fit flex-1">
            <NumberStepper
              label={t('تعداد طبقه', 'Number of floors', 'عدد الطوابق')}
              max={200}
              min={1}
              onChanged={(floorCount) => change({ floorCount })}
              value={form.floorCount}
            />
          </div>
        </TourTarget>
      </div>
      <YearBuiltField onChanged={(year) => change({ year })} value={form.year} />
      <AmountField
        decimal
        label={t(
          'متراژ پیش‌فرض هر واحد (اختیاری)',
          'Default unit area (optional)',
          'المساحة الافتراضية للوحدة (اختياري)',
        )}
        onChanged={(area) => change({ area })}
        unit={t('متر مربع', 'm²', 'م²')}
        value={form.area}
      />
      <TourTarget stepKey="building.form.parking">
        <SwitchRow onChanged={(hasParking) => change({ hasParking })} title={parkingText(t)} value={form.hasParking} />
      </TourTarget>
      <SwitchRow onChanged={(hasStorage) => change({ hasStorage })} title={storageText(t)} value={form.hasStorage} />
      <TourTarget stepKey="building.form.description">
        <AppTextField
          label={t('توضیح (اختیاری)', 'Description (optional)', 'الوصف (اختياري)')}
          onChanged={(description) => change({ description })}
          value={form.description}
        />
      </TourTarget>
    </FormSheet>
  );
}
