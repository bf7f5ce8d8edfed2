// The sheet behind "More": every section of the app, and how the person arranges them.
export const showServicesSheet = async () => (await import('./views/services-sheet.tsx')).showServicesSheet();
