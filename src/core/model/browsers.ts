// What a browser says of itself, in a long line with which it introduces itself.
type Names = readonly (readonly [mark: RegExp, name: string])[];

// Browsers also name those they want to be taken for, so the more particular ones come first.
const browsers: Names = [
  [/Edg/, 'Edge'],
  [/OPR/, 'Opera'],
  [/SamsungBrowser/, 'Samsung Internet'],
  [/Firefox|FxiOS/, 'Firefox'],
  [/Chrome|CriOS/, 'Chrome'],
  [/Safari/, 'Safari'],
];
const systems: Names = [
  [/Android/, 'Android'],
  [/iPhone/, 'iPhone'],
  [/iPad/, 'iPad'],
  [/Windows/, 'Windows'],
  [/CrOS/, 'ChromeOS'],
  [/Mac OS X/, 'macOS'],
  [/Linux/, 'Linux'],
];

const nameIn = (names: Names, text: string) => names.find(([mark]) => mark.test(text))?.[1];

export const browserIn = (userAgent: string): string | undefined => nameIn(browsers, userAgent);
export const systemIn = (userAgent: string): string | undefined => nameIn(systems, userAgent);
