// One way back: what it brings and what it costs.
import type { RecoveryKind } from '#core/model/enums.ts';
import { formatJalaliMonthYear, yearMonthOf } from '#core/model/jalali.ts';
import { useMoney, useServerText } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { type ColorToken, colorOf, inkOf, tintOf } from '#core/ui/theme/palette.ts';
import type { RecoveryOption } from '../../logic/recovery.ts';

/**
 * Icon and colour for each kind of way back. The Record type makes the compiler ask for an entry
 * when a kind is added, so the lookup in the card needs no fallback.
 */
const looks: Readonly<Record<RecoveryKind, readonly [icon: IconName, color: ColorToken]>> = {
  move_deadline: ['event_repeat', 'info'],
  carry_over: ['redo', 'info'],
  add_monthly: ['trending_up', 'success'],
  raise_limit: ['arrow_upward', 'success'],
  trim_category: ['content_cut', 'warning'],
  daily_cap: ['today', 'warning'],
  mix: ['tune', 'secondary'],
  other: ['lightbulb', 'secondary'],
};

interface OptionCardProps {
  option: RecoveryOption;
  id: string;
  isSelected: boolean;
  onPress: () => void;
}

/**
 * Shows one option and reports a press; the selection itself is kept by the screen. Text and
 * trade-off are left out when absent, and so is the row of chips when none remains.
 */
export function OptionCard({ option, id, isSelected, onPress }: OptionCardProps) {
  const { kind, title, text, tradeOff, effectRial: effect, monthlyRial: monthly, deadline } = option;
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const textOf = useServerText();
  const [icon, token] = looks[kind];
  const color = colorOf(token);
  // An absent or zero monthly amount passes through unformatted, which later drops its chip.
  const amount = monthly && money.ofRials(monthly);
  // Only month and year of the new deadline are shown, in the Jalali calendar.
  const date = deadline && formatJalaliMonthYear(yearMonthOf(deadline), language);
  // Parts that do not apply leave null, 0, false or the like behind, and the filter keeps just the
  // strings. The total effect appears only where monthly is null: monthly 200 with effect 900
  // shows the 200 a month, null with 900 shows 900, and 0 with 900 shows no amount. The two
  // amounts thus exclude each other, and the chip text can serve as the key.
  const chips = [
    amount && t(`${amount} در ماه`, `${amount} a month`, `${amount} شهريًا`),
    date && t(`موعدِ تازه: ${date}`, `New date: ${date}`, `الموعد الجديد: ${date}`),
    monthly === null && effect && effect > 0 && money.ofRials(effect),
  ].filter((chip) => typeof chip === 'string');
  // Selection is shown twice, by the card itself and by the icon, which changes its shape as well
  // as its colour.
  return (
    <AppCard id={id} onPress={onPress} selected={isSelected}>
      <div className="flex flex-col gap-10">
        <div className="flex items-center gap-12">
          <IconTile color={color} icon={icon} />
          <h3 className="whole-words text-body-large font-bold">{textOf(title)}</h3>
          <Icon
            className={isSelected ? 'text-primary' : 'text-icon-muted'}
            name={isSelected ? 'check_circle' : 'radio_button_off'}
            size={22}
          />
        </div>
        {text && <p className="text-body">{textOf(text)}</p>}
        {chips.length > 0 && (
          <p className="flex flex-wrap gap-6">
            {chips.map((chip) => (
              <span
                className="rounded-full px-10 py-4 text-label-medium font-extrabold"
                key={chip}
                style={{ background: tintOf(color), color: inkOf(color) }}
              >
                {chip}
              </span>
            ))}
          </p>
        )}
        {tradeOff && (
          <p className="flex items-start gap-8 rounded-12 bg-surface-muted px-10 py-8 text-caption text-text-secondary">
            <Icon className="mt-2 shrink-0 text-icon-muted" name="swap_horiz" size={16} />
            {textOf(tradeOff)}
          </p>
        )}
      </div>
    </AppCard>
  );
}
