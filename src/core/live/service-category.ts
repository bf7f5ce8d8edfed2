// What a page is about, as the colour that its tile has in the dark theme.
const categories = [
  { color: '#2DD4BF', routes: ['/app/transactions', '/app/categories'] },
  { color: '#34D399', routes: ['/app/reports', '/app/suggestions', '/app/assistant/chat'] },
  { color: '#FBBF24', routes: ['/app/budgets', '/app/hadaf', '/app/recurring'] },
  {
    color: '#38BDF8',
    routes: ['/app/daraei', '/app/daraei/my-types', '/app/price-board', '/app/property', '/app/payroll'],
  },
  { color: '#FB7185', routes: ['/app/aghsat', '/app/chek', '/app/talab'] },
  { color: '#A78BFA', routes: ['/app/calendar', '/app/hoshdar', '/app/reminders', '/app/notifications'] },
  { color: '#FB923C', routes: ['/app/dong', '/app/buildings', '/app/announcements'] },
  { color: '#D9AE5C', routes: ['/app/kifpool', '/app/moaref', '/app/padash'] },
] as const;

const helpColor = '#94A3B8';

export const serviceCategoryColor = (route: string): string =>
  categories.find(({ routes }) => routes.some((known) => known === route))?.color ?? helpColor;
