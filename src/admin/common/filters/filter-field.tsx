// One filter of a list, as it is chosen.
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';
import { DateField } from '#core/ui/fields/date-field.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { SelectField } from '#core/ui/fields/select-field.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { useOptions } from '../choices.ts';
import { Labelled } from '../labelled.tsx';
import { daysIn, daysText, type ListFilter, severalIn, toggled } from './list-filters.ts';

interface FilterFieldProps<F extends ListFilter = ListFilter> {
  filter: F;
  /**
   * The text form kept in `Chosen`; undefined means that the filter is not in force.
   */
  chosen: string | undefined;
  onChosen: (chosen: string | undefined) => void;
}

/**
 * Picks the control by the kind of filter. Each control turns its own value into the one text that
 * `onChosen` takes, so the callers can store all kinds alike.
 */
export function FilterField({ filter, ...props }: FilterFieldProps) {
  const t = useTexts();
  if (filter.kind === 'days') return <DaysFields filter={filter} {...props} />;
  // With days and switches ruled out, the kinds that remain all have `options`, which is what
  // `Options` requires of its filter.
  if (filter.kind !== 'switch') return <Options filter={filter} {...props} />;
  // Being chosen at all counts as on, whatever the text. Turning it off gives undefined and not
  // "off", since any text that isn't empty would put the filter in force.
  return (
    <SwitchRow
      onChanged={(isOn) => props.onChosen(isOn ? 'on' : undefined)}
      subtitle={filter.help && t(...filter.help)}
      title={t(...filter.label)}
      value={props.chosen !== undefined}
    />
  );
}

function Options({ filter, chosen, onChosen }: FilterFieldProps<Extract<ListFilter, { options: unknown }>>) {
  const t = useTexts();
  const { options } = useOptions(filter.options);
  const label = t(...filter.label);
  if (filter.kind === 'chips' || filter.kind === 'several') {
    const isSeveral = filter.kind === 'several';
    return (
      <Labelled label={label}>
        <div className="flex flex-wrap gap-8">
          {options.map(({ value, label: name, icon }) => {
            // For several, `chosen` is a list joined by commas, so "arz,tala" selects two pills.
            // For chips it is one key, and a tap on the selected pill lets it go.
            const selected = isSeveral ? severalIn(chosen).includes(value) : value === chosen;
            return (
              <ChoiceChip
                icon={icon ?? undefined}
                key={value}
                label={name}
                onPress={() => onChosen(isSeveral ? toggled(chosen, value) : selected ? undefined : value)}
                selected={selected}
              />
            );
          })}
        </div>
      </Labelled>
    );
  }
  // What stands for no choice, needed only by the pick and the segments. Chips and several pills
  // show that state by having none selected.
  const none = t(...(filter.none ?? words.all));
  if (filter.kind === 'pick') {
    return (
      <SelectField
        label={label}
        onChanged={(value) => onChosen(value ?? undefined)}
        options={[{ value: null, label: none }, ...options]}
        value={chosen ?? null}
      />
    );
  }
  // A segment needs a text as its key, so no choice is the empty one here and is turned back into
  // undefined by `key || undefined`. An option must not have an empty key, or it would mean the
  // same as no choice.
  const segments = [
    { key: '', label: none },
    ...options.map(({ value, label: name, icon }) => ({ key: value, label: name, icon })),
  ];
  const pills = (
    <SegmentedFilter
      label={label}
      onChanged={(key) => onChosen(key || undefined)}
      segments={segments}
      selectedKey={chosen ?? ''}
    />
  );
  // Above the list the pills stand without a visible heading, though the label is still passed to
  // them. In the sheet they get one like the other fields.
  return filter.isAbove ? pills : <Labelled label={label}>{pills}</Labelled>;
}

/**
 * Both days live in one text, so changing either writes the pair anew with the other one kept.
 * Clearing the first of two days leaves `[null, to]`, and clearing the last one left makes
 * `daysText` give undefined, which takes the filter away.
 */
function DaysFields({ filter, chosen, onChosen }: FilterFieldProps) {
  const t = useTexts();
  // The second date read back is already the last millisecond of its day. Writing it again starts
  // from that same day and so gives the same moment; it doesn't creep forward.
  const [from, to] = daysIn(chosen);
  const anyTime = t('هر زمان', 'Any time', 'أي وقت');
  return (
    <Labelled label={t(...filter.label)}>
      <div className="grid grid-cols-[repeat(auto-fit,minmax(9rem,1fr))] gap-10 pt-6">
        <DateField
          hint={anyTime}
          label={t('از', 'From', 'من')}
          onChanged={(day) => onChosen(daysText([day, to]))}
          onClear={from ? () => onChosen(daysText([null, to])) : undefined}
          value={from}
        />
        <DateField
          hint={anyTime}
          label={t('تا', 'To', 'إلى')}
          onChanged={(day) => onChosen(daysText([from, day]))}
          onClear={to ? () => onChosen(daysText([from, null])) : undefined}
          value={to}
        />
      </div>
    </Labelled>
  );
}
