// The colour and the icon of each ready-made goal.
import { memberOf } from '#core/model/json.ts';
import type { GoalTemplate } from '../../logic/templates.ts';
import { goalIcon } from '../goal-icons.ts';

/** The icon is the key that the goal's record will carry. */
const looks: Readonly<Record<string, { readonly color: string; readonly icon: string }>> = {
  house_deposit: { color: '#0E9384', icon: 'home' },
  car: { color: '#2E90FA', icon: 'car' },
  wedding: { color: '#DD2590', icon: 'wedding' },
  nowruz_trip: { color: '#16B364', icon: 'travel' },
  emergency: { color: '#F79009', icon: 'umbrella' },
  tuition: { color: '#6172F3', icon: 'education' },
  debt_free: { color: '#7A5AF8', icon: 'freedom' },
  pilgrimage: { color: '#0BA5EC', icon: 'pilgrimage' },
};

export function templateLook({ key, icon }: GoalTemplate) {
  const look = memberOf(looks, key) ?? { color: '#444CE7', icon };
  return { ...look, iconName: goalIcon(look.icon) };
}
