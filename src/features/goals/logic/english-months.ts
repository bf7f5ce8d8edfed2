// How English counts months.
export const englishMonths = (count: number): string => (count === 1 ? '1 month' : `${count} months`);
