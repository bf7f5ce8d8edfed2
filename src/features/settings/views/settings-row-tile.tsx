// One row of the settings: a way to somewhere, with the present choice at its end, or a switch.
import { Button } from 'react-aria-components/Button';
import { AppSwitch } from '#core/ui/fields/switch-row.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import type { SettingsRow } from './catalogue.tsx';

const line = 'capped-growth flex w-full items-center gap-14 px-16 py-14 text-start';

export function SettingsRowTile({ row }: { row: SettingsRow }) {
  const { icon, title, onPress, Value, isOn, isDangerous } = row;
  const sign = <Icon className={isDangerous ? 'text-danger' : 'text-icon'} name={icon} size={22} />;
  const name = (
    <span className={`min-w-0 grow basis-[7rem] text-body-large ${isDangerous ? 'text-danger' : ''}`}>{title}</span>
  );
  if (isOn !== undefined) {
    return (
      <AppSwitch className={line} onChanged={onPress} value={isOn}>
        {sign}
        {name}
      </AppSwitch>
    );
  }
  return (
    <Button className={`${line} transition-colors data-pressed:bg-surface-muted`} onPress={onPress}>
      {sign}
      {Value ? (
        // With large text the choice stands below its name.
        <span className="flex min-w-0 grow flex-wrap items-center gap-x-14">
          {name}
          <span className="font-bold text-label text-text-muted">
            <Value />
          </span>
        </span>
      ) : (
        <>
          {name}
          <Icon className="text-icon-muted" name="chevron_right" size={18} />
        </>
      )}
    </Button>
  );
}
