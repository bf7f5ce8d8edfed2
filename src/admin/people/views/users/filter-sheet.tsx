// Narrows the list of accounts. Nothing changes until the filter is applied.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import type { UserStatusFilter } from '#core/model/enums.ts';
import type { TextTriple } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';
import { DateField } from '#core/ui/fields/date-field.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { SelectField } from '#core/ui/fields/select-field.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { FilterSheetFrame } from '#core/ui/pages/filter-sheet-frame.tsx';
import { acquisitionSources } from '#features/onboarding/index.ts';
import { Labelled } from '../../../common/index.ts';
import { everybody, type UserFilter } from '../../logic/user-filter.ts';
import { rolesProvider } from '../../store/roles.ts';

/**
 * The Record type makes the compiler ask for a name for each status. The order of the keys matters
 * too, since the segments are made with Object.entries and appear in this order.
 */
export const statusNames: Readonly<Record<UserStatusFilter, TextTriple>> = {
  all: words.all,
  active: ['فعال', 'Active', 'نشط'],
  disabled: ['غیرفعال', 'Inactive', 'غير نشط'],
  neverLoggedIn: ['هرگز وارد نشده', 'Never signed in', 'لم يسجّل الدخول قط'],
};

/** Completes with the new filter, or with nothing when the sheet is left. */
export const showUserFilterSheet = (filter: UserFilter) =>
  showAppSheet<UserFilter>((close) => <UserFilterSheet initialFilter={filter} onApply={close} />);

/**
 * Ties the sheet to its caller: one filter goes in, and one whole filter comes out.
 */
interface UserFilterSheetProps {
  /**
   * Taken once, as the first value of the draft. useState ignores its argument after the first
   * render, so a later change of this prop wouldn't reach the fields.
   */
  initialFilter: UserFilter;
  /**
   * Gets the complete filter with the untouched parts included, not just what was changed.
   * showUserFilterSheet passes close here, so the applied filter becomes the result of the sheet.
   */
  onApply: (filter: UserFilter) => void;
}

/**
 * Keeps a draft of the filter in its own state. The fields write to the draft, and applying hands
 * it out. Clearing replaces the draft with everybody and doesn't call onApply itself.
 */
function UserFilterSheet({ initialFilter, onApply }: UserFilterSheetProps) {
  const t = useTexts();
  // As long as there is no value, the list is empty and the select offers just 'All roles'.
  const { value: roles = [] } = useAtomValue(rolesProvider);
  const [filter, setFilter] = useState(initialFilter);
  // Merges into the state held at that moment, not into the filter of this render. Two changes
  // before the next render, say { status: 'active' } and then { source: null }, therefore both
  // survive.
  const change = (part: Partial<UserFilter>) => setFilter((held) => ({ ...held, ...part }));
  // For the role, the source and the two dates, null means no narrowing. A second press on the
  // selected source chip brings null back, and a date offers its clearing just while it is set.
  const { status, roleId, source, joinedFrom, joinedTo } = filter;
  const statusLabel = t('وضعیت', 'Status', 'الحالة');
  // Shown as the hint of both dates, since each end of the span can stay open by itself.
  const anyTime = t('هر زمان', 'Any time', 'أي وقت');
  return (
    <FilterSheetFrame onApply={() => onApply(filter)} onClear={() => setFilter(everybody)}>
      <Labelled label={statusLabel}>
        <SegmentedFilter
          label={statusLabel}
          onChanged={(chosen) => change({ status: chosen })}
          segments={Object.entries(statusNames).map(([key, name]) => ({
            key: key as UserStatusFilter,
            label: t(...name),
          }))}
          selectedKey={status}
        />
      </Labelled>
      <SelectField
        label={t('نقش', 'Role', 'الدور')}
        onChanged={(id) => change({ roleId: id })}
        options={[
          { value: null, label: t('همه‌ی نقش‌ها', 'All roles', 'كل الأدوار') },
          ...roles.map(({ id, name }) => ({ value: id, label: name })),
        ]}
        value={roleId}
      />
      <Labelled label={t('منبع آشنایی', 'Acquisition source', 'مصدر المعرفة')}>
        <div className="flex flex-wrap gap-8">
          {acquisitionSources(t).map(({ key, icon, label }) => (
            <ChoiceChip
              icon={icon}
              key={key}
              label={label}
              onPress={() => change({ source: key === source ? null : key })}
              selected={key === source}
            />
          ))}
        </div>
      </Labelled>
      <Labelled label={t('تاریخ عضویت', 'Joined at', 'تاريخ الانضمام')}>
        <div className="grid grid-cols-[repeat(auto-fit,minmax(9rem,1fr))] gap-10 pt-6">
          <DateField
            hint={anyTime}
            label={t('از', 'From', 'من')}
            onChanged={(day) => change({ joinedFrom: day })}
            onClear={joinedFrom ? () => change({ joinedFrom: null }) : undefined}
            value={joinedFrom}
          />
          <DateField
            hint={anyTime}
            label={t('تا', 'To', 'إلى')}
            onChanged={(day) => change({ joinedTo: day })}
            onClear={joinedTo ? () => change({ joinedTo: null }) : undefined}
            value={joinedTo}
          />
        </div>
      </Labelled>
    </FilterSheetFrame>
  );
}
