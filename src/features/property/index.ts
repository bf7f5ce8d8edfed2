// Property: the flats, houses and land of the household, where they are, and what they would bring.
import type { Feature } from '#core/navigation/index.ts';
import { openPropertyForm } from './views/open.tsx';

export const feature: Feature = {
  pages: {
    property: () => import('./views/properties-screen.tsx').then((module) => module.PropertiesScreen),
    'property-detail': () => import('./views/property-screen.tsx').then((module) => module.PropertyScreen),
    'property-map': () => import('./views/map/maps.ts').then((module) => module.ListingsScreen),
    'property-location-picker': () => import('./views/map/maps.ts').then((module) => module.LocationPickerScreen),
  },
  editors: { property: openPropertyForm },
};
