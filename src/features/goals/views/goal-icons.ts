// The icons that a goal can have, by the key that its record carries.

import { memberOf } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';

interface GoalIcon {
  readonly icon: IconName;
  readonly name: TextTriple;
}

/**
 * The keys are what records carry. Renaming or removing one turns the goals saved with it into
 * flags, while a new key changes nothing for the old ones. Names stand in the order Persian,
 * English, Arabic.
 */
const goalIcons: Readonly<Record<string, GoalIcon>> = {
  goal: { icon: 'flag', name: ['هدف', 'Goal', 'هدف'] },
  phone: { icon: 'smartphone', name: ['گوشی', 'Phone', 'هاتف'] },
  laptop: { icon: 'laptop_mac', name: ['لپ‌تاپ', 'Laptop', 'حاسوب'] },
  home: { icon: 'home', name: ['خانه', 'Home', 'بيت'] },
  car: { icon: 'directions_car_filled', name: ['ماشین', 'Car', 'سيارة'] },
  travel: { icon: 'flight_takeoff', name: ['سفر', 'Trip', 'سفر'] },
  wedding: { icon: 'diamond', name: ['عروسی', 'Wedding', 'زفاف'] },
  education: { icon: 'school', name: ['تحصیل', 'Education', 'تعليم'] },
  baby: { icon: 'child_friendly', name: ['کودک', 'Baby', 'طفل'] },
  health: { icon: 'local_hospital', name: ['سلامت', 'Health', 'صحة'] },
  gold: { icon: 'savings', name: ['طلا و پس‌انداز', 'Gold and savings', 'ذهب وادخار'] },
  gift: { icon: 'card_giftcard', name: ['هدیه', 'Gift', 'هدية'] },
  umbrella: { icon: 'umbrella', name: ['روز مبادا', 'Rainy day', 'يوم عسير'] },
  freedom: { icon: 'lock_open', name: ['رهایی از بدهی', 'Freedom from debt', 'التحرر من الدين'] },
  pilgrimage: { icon: 'mosque', name: ['زیارت', 'Pilgrimage', 'زيارة دينية'] },
};

/**
 * Follows the order of the table above, so moving an entry there moves it in this list too. An
 * entry comes out flat, as in { key: 'phone', icon: 'smartphone', name }.
 */
export const goalIconChoices = Object.entries(goalIcons).map(([key, look]) => ({ key, ...look }));

/**
 * Accepts any text, because the key comes from a record and need not be in the table. 'car' gives
 * 'directions_car_filled', and a key without an entry gives 'flag', the same as 'goal'.
 */
export const goalIcon = (key: string): IconName => memberOf(goalIcons, key)?.icon ?? 'flag';
