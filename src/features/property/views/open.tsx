// The ways to a property: its page, its form, and the places where one is shown or chosen on the map.
import type { Property } from '#core/model/records/property.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import type { Listing } from '../logic/estimate.ts';
import type { Spot } from '../logic/spot.ts';

const routeOf = ({ id }: Pick<Property, 'id'>) => `/app/property/${encodeURIComponent(id)}`;

export const openProperty = (property: Property) => void pushRoute(routeOf(property));

export const openListings = (property: Property, listings: readonly Listing[] = []) =>
  void pushRoute(`${routeOf(property)}/map`, listings);

/** Nothing when the person leaves the map without choosing. */
export const chooseSpot = (from: Spot | undefined) => pushRoute<Spot>('/app/property/pick-location', from);

/** For a new property without one. */
export async function openPropertyForm(property?: Property): Promise<void> {
  const { PropertyFormSheet } = await import('./property-form-sheet.tsx');
  return showAppSheet<void>(() => <PropertyFormSheet property={property} />);
}
