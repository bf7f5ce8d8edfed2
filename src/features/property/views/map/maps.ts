// Everything that shows a map, in one piece: a phone that has shown one can show the others without a network, too.
export { ListingsScreen } from './listings-screen.tsx';
export { LocationPickerScreen } from './location-picker-screen.tsx';
export { LocationPreview } from './location-preview.tsx';
export { PropertiesMap } from './properties-map.tsx';
