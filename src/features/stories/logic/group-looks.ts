// The groups of stories: name, icon and colour of each.
import type { VarnuStoryGroupId } from '#core/model/enums.ts';
import type { TextTriple } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';
import { colorFromHsl, hslOf } from '#core/ui/theme/color.ts';
import type { AppColors } from '#core/ui/theme/palette.ts';

/**
 * The palette colour gives the lightness, and the saturation too unless it is capped; the hue,
 * where there is one, replaces that of the palette.
 */
interface GroupLook {
  readonly icon: IconName;
  readonly name: TextTriple;
  /**
   * Keys of the palette and not colours themselves, so a group follows the palette that is handed
   * to `groupColor`.
   */
  readonly color: 'primary' | 'success' | 'warning' | 'danger' | 'info' | 'gold';
  /** Turns the colour to this hue, in degrees. */
  readonly hue?: number;
  /**
   * A ceiling and not a target. It has an effect only together with a hue, because without one the
   * palette colour is returned untouched.
   */
  readonly mostSaturation?: number;
}

/**
 * The record is typed over all group ids, so a new id does not compile until it has a look here.
 */
export const groupLooks: Readonly<Record<VarnuStoryGroupId, GroupLook>> = {
  today: { icon: 'wb_sunny', name: words.today, color: 'primary' },
  due: { icon: 'event_available', name: ['سررسیدها', 'Due dates', 'المواعيد'], color: 'warning', hue: 26 },
  alert: { icon: 'notifications_active', name: ['هشدارها', 'Alerts', 'التنبيهات'], color: 'danger', hue: 8 },
  week: { icon: 'date_range', name: ['این هفته', 'This week', 'هذا الأسبوع'], color: 'info', hue: 236 },
  month: {
    icon: 'insights',
    name: ['این ماه', 'This month', 'هذا الشهر'],
    color: 'info',
    hue: 300,
    mostSaturation: 0.5,
  },
  goal: {
    icon: 'track_changes',
    name: ['هدف و بودجه', 'Goals & budget', 'الأهداف والميزانية'],
    color: 'info',
    hue: 266,
    mostSaturation: 0.6,
  },
  karnameh: {
    icon: 'emoji_events',
    name: ['کارنامه', 'Wins', 'الإنجازات'],
    color: 'success',
    hue: 96,
    mostSaturation: 0.55,
  },
  suggestion: {
    icon: 'lightbulb',
    name: ['پیشنهادها', 'Suggestions', 'اقتراحات'],
    color: 'danger',
    hue: 332,
    mostSaturation: 0.6,
  },
  discovery: { icon: 'explore', name: ['کشف', 'Discover', 'اكتشف'], color: 'info' },
  article: {
    icon: 'menu_book',
    name: ['مقاله‌ها', 'Articles', 'مقالات'],
    color: 'gold',
    hue: 28,
    mostSaturation: 0.38,
  },
  upcoming: { icon: 'upcoming', name: ['پیش رو', 'Ahead', 'القادم'], color: 'info', hue: 192 },
  debt: {
    icon: 'account_balance',
    name: ['بدهی', 'Debt', 'الديون'],
    color: 'danger',
    hue: 350,
    mostSaturation: 0.62,
  },
  income: { icon: 'south_west', name: ['درآمد', 'Income', 'الدخل'], color: 'success', hue: 126 },
  wealth: { icon: 'diamond', name: ['ثروت', 'Wealth', 'الثروة'], color: 'gold', hue: 64, mostSaturation: 0.6 },
  pishrafte: { icon: 'workspace_premium', name: ['پیشرفته', 'Advanced', 'متقدم'], color: 'gold' },
};

/**
 * For `month` this takes `info`, sets the hue to 300 and caps the saturation at 0.5: a palette
 * colour with 0.8 comes down to 0.5, one with 0.3 stays at 0.3.
 */
export function groupColor(id: VarnuStoryGroupId, colors: AppColors): string {
  const { color, hue, mostSaturation = 1 } = groupLooks[id];
  // Compared with undefined because a hue of 0 is a valid one and would be lost in a test for
  // truth.
  if (hue === undefined) return colors[color];
  const { saturation, lightness } = hslOf(colors[color]);
  return colorFromHsl({ hue, saturation: Math.min(saturation, mostSaturation), lightness });
}
