// What the manager sees first: how full the common purse is, and what kind of building it is.
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { formatNumber, formatPercent, localizedDigits } from '#core/model/format.ts';
import type { Building } from '#core/model/records/building.ts';
import { words } from '#core/model/words.ts';
import { Amount } from '#core/money/index.ts';
import { useRials } from '#core/money/rials.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { DonutChart } from '#core/ui/charts/donut-chart.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { fitFigure } from '#core/ui/motion/fit-text.ts';
import { TourTarget } from '#core/ui/pages/tour-target.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import {
  floorsText,
  occupancies,
  parkingText,
  storageText,
  typeText,
  unitsText,
  withOwnerText,
} from '../../logic/texts.ts';
import { fundOf, mayIn, unitsOf } from '../../store/buildings.ts';
import { openBuildingForm, openHandover } from '../open.tsx';

/**
 * The fund comes before the details, each card reading what it needs for itself. FundCard is given
 * just the id, because its figures come from the store under that id; DetailsCard takes the whole
 * record, since its facts are plain fields of the building and the edit and handover forms want
 * the record too. FundCard may render nothing, and its TourTarget then wraps an empty place. Both
 * cards draw a ring with the same centre text and legend lines, so a change to InTheMiddle,
 * LegendLine or Dot shows in both.
 */
export const Overview = ({ building }: { building: Building }) => (
  <>
    <TourTarget stepKey="building.detail.fund">
      <FundCard buildingId={building.id} />
    </TourTarget>
    <DetailsCard building={building} />
  </>
);

interface LegendLineProps {
  mark: ReactNode;
  label: string;
  children: ReactNode;
}

/**
 * The mark is a slot rather than a colour, so a legend can mix lines that stand for a slice of the
 * ring (a Dot) with lines that don't (an icon). The label grows to fill the row, which pushes the
 * value to the far end.
 */
const LegendLine = ({ mark, label, children }: LegendLineProps) => (
  <li className="flex flex-wrap items-center gap-x-8 text-body">
    {mark}
    <span className="grow text-text-muted">{label}</span>
    {children}
  </li>
);

const Dot = ({ color }: { color: string }) => (
  <span className="size-8 shrink-0 rounded-full" style={{ background: color }} />
);

/**
 * The label is its own key on purpose: when the text changes, as it does with the language, React
 * mounts a new span and calls the fitFigure ref again for it. Without the key the old element
 * would stay, and the ref would not run for the new text.
 */
const InTheMiddle = ({ figure, label }: { figure: string; label: string }) => (
  <p className="text-caption text-text-muted">
    <span className="block text-title font-black text-text">{figure}</span>
    <span className="block w-80">
      <span className="mx-auto block" key={label} ref={fitFigure}>
        {label}
      </span>
    </span>
  </p>
);

/** Nothing while nobody was charged. */
function FundCard({ buildingId }: { buildingId: string }) {
  const t = useTexts();
  const language = useLanguage();
  const colors = useColors();
  const rials = useRials();
  // An answer without a value, as before the first load, is handled like a fund without charges:
  // the card stays away.
  const { value: fund } = useAtomValue(fundOf(buildingId));
  // This also guards the division below: with nothing collected and nothing outstanding the share
  // would be 0 / 0, which is NaN. The return stands after all the hooks, because React needs them
  // called in the same order on every render.
  if (!fund || fund.collected + fund.outstanding <= 0) return null;
  const { collected, outstanding, expense, income } = fund;
  // One list feeds both ring and legend, but they treat zero differently. The ring drops empty
  // slices, while the legend keeps both lines, so a fully collected fund still says that 0 is
  // outstanding. The collected slice has to stay first: the centre of the ring borrows its label
  // through slices[0].
  const slices = [
    { weight: collected, color: colors.success, label: t('وصول‌شده', 'Collected', 'المحصّل') },
    { weight: outstanding, color: colors.warning, label: t('معوق', 'Outstanding', 'المتبقّي') },
  ];
  // The collected part of all that was charged, in whole percent: 750 collected and 250
  // outstanding give 750 / 1000, so 75; 1 and 2 give 33. Expense and income play no part in it.
  const part = Math.round((collected / (collected + outstanding)) * 100);
  return (
    <TitledCard icon="savings" title={t('صندوق ساختمان', 'Building fund', 'صندوق المبنى')}>
      <div className="capped-growth flex flex-wrap items-center justify-center gap-16">
        <DonutChart
          center={<InTheMiddle figure={formatPercent(part, language)} label={slices[0]!.label} />}
          diameter={118}
          slices={slices.filter(({ weight }) => weight > 0)}
          thickness={15}
        />
        <ul className="flex whole-words basis-[9rem] flex-col gap-8">
          {slices.map(({ weight, color, label }) => (
            <LegendLine key={label} label={label} mark={<Dot color={color} />}>
              <Amount className="font-bold" text={rials(weight)} />
            </LegendLine>
          ))}
        </ul>
      </div>
      <div className="flex flex-wrap gap-8 pt-12">
        <Fact icon="south_west" label={t('هزینه‌ها', 'Expenses', 'المصاريف')} value={<Amount text={rials(expense)} />} />
        {income > 0 && (
          <Fact icon="north_east" label={t('درآمد', 'Income', 'الدخل')} value={<Amount text={rials(income)} />} />
        )}
      </div>
    </TitledCard>
  );
}

/**
 * Without a value the label alone is the fact, as for the building's type, parking and storage.
 * The test is against undefined and not for truthiness, so a value of 0 would still be shown.
 */
const Fact = ({ icon, label, value }: { icon: IconName; label: string; value?: ReactNode }) => (
  <span className="inline-flex max-w-full flex-wrap items-center gap-6 rounded-full border border-border bg-surface-muted px-12 py-6 text-body">
    <Icon className="text-icon-muted" name={icon} size={16} />
    <span className="text-text-secondary">{label}</span>
    {value !== undefined && <strong>{value}</strong>}
  </span>
);

function DetailsCard({ building }: { building: Building }) {
  const t = useTexts();
  const language = useLanguage();
  // Facts that are not known are left out instead of shown empty. The house number is tested for
  // truthiness, so null and an empty string both drop it; floors and year are compared with null,
  // so a floor count of 0 still appears. The year is passed on as text to localizedDigits, not to
  // formatNumber, because it is a label and not a quantity.
  const { plaque, floorCount, yearBuilt, hasParking, hasStorage } = building;
  return (
    <TitledCard
      icon="info_outline"
      title={t('مشخصات', 'Details', 'التفاصيل')}
      trailing={<DetailActions building={building} />}
    >
      <Occupancy buildingId={building.id} />
      <div className="flex flex-wrap gap-8">
        {plaque && (
          <Fact icon="tag" label={t('پلاک', 'House no.', 'رقم المبنى')} value={localizedDigits(plaque, language)} />
        )}
        <Fact icon="apartment" label={typeText(t, building)} />
        {floorCount !== null && (
          <Fact icon="layers" label={floorsText(t)} value={formatNumber(floorCount, { language })} />
        )}
        {yearBuilt !== null && (
          <Fact
            icon="calendar_today"
            label={t('سال ساخت', 'Year built', 'سنة البناء')}
            value={localizedDigits(String(yearBuilt), language)}
          />
        )}
        {hasParking && <Fact icon="local_parking" label={parkingText(t)} />}
        {hasStorage && <Fact icon="inventory_2" label={storageText(t)} />}
      </div>
    </TitledCard>
  );
}

function DetailActions({ building }: { building: Building }) {
  const t = useTexts();
  // Yields a function that answers for one permission at a time, so a single subscription serves
  // both checks.
  const may = useAtomValue(mayIn(building.id));
  const [mayEdit, mayHandOver] = [may('building_update'), may('building_change_manager')];
  // Leaves before the TourTarget is rendered, so the tour step for the header has a target only
  // when at least one button is there.
  if (!mayEdit && !mayHandOver) return null;
  // Shared by both buttons so that they look alike. The const assertion keeps 'sm' and 'tertiary'
  // as literal types; widened to string, they would no longer fit props that accept only certain
  // words.
  const look = { iconOnly: true, size: 'sm', variant: 'tertiary' } as const;
  return (
    <TourTarget stepKey="building.detail.header">
      <div className="flex gap-8">
        {mayEdit && (
          <AppButton {...look} icon="edit" label={t(...words.edit)} onPress={() => void openBuildingForm(building)} />
        )}
        {mayHandOver && (
          <AppButton
            {...look}
            icon="manage_accounts"
            label={t('تغییر مدیرِ ساختمان', 'Change building manager', 'تغيير مدير المبنى')}
            onPress={() => void openHandover(building)}
          />
        )}
      </div>
    </TourTarget>
  );
}

function Occupancy({ buildingId }: { buildingId: string }) {
  const t = useTexts();
  const language = useLanguage();
  const colors = useColors();
  // Units that have not arrived count as an empty list, so neither loading nor a failure shows
  // here: the block is simply absent until there is a unit to count.
  const units = useAtomValue(unitsOf(buildingId)).value ?? [];
  if (units.length === 0) return null;
  // Keyed by the same words that a unit's status holds, so a further status needs an entry here,
  // one in the list below and one in occupancies.
  const inks = { malek_neshin: colors.success, ejare_neshin: colors.gold, khali: colors.iconMuted };
  // The written order fixes the order of slices and legend, whatever order the units come in. Of
  // 10 units, with 6 malek_neshin, 4 ejare_neshin and none khali, two slices of 6 and 4 remain.
  // Unlike in the fund card, a status with no units is gone from the legend as well.
  const slices = (['malek_neshin', 'ejare_neshin', 'khali'] as const)
    .map((occupancy) => ({
      weight: units.filter(({ status }) => status === occupancy).length,
      color: inks[occupancy],
      label: t(...occupancies[occupancy].label),
    }))
    .filter(({ weight }) => weight > 0);
  // Used for the slices and for the line on owners. That line counts units with an ownerUserId,
  // whatever their status, so it overlaps the slices: it is no slice itself, and the legend's
  // numbers are not meant to add up to the total in the centre.
  const number = (count: number) => <strong>{formatNumber(count, { language })}</strong>;
  return (
    <div className="capped-growth flex flex-wrap items-center justify-center gap-16 pb-16">
      <DonutChart
        center={<InTheMiddle figure={formatNumber(units.length, { language })} label={unitsText(t)} />}
        diameter={118}
        slices={slices}
        thickness={15}
      />
      <ul className="flex whole-words basis-[9rem] flex-col gap-8">
        {slices.map(({ weight, color, label }) => (
          <LegendLine key={label} label={label} mark={<Dot color={color} />}>
            {number(weight)}
          </LegendLine>
        ))}
        <LegendLine label={withOwnerText(t)} mark={<Icon className="text-icon-muted" name="person_pin" size={14} />}>
          {number(units.filter(({ ownerUserId }) => ownerUserId).length)}
        </LegendLine>
      </ul>
    </div>
  );
}
