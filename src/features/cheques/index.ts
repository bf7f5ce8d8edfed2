// Cheques: those that the household wrote and those that it was given.
import type { Feature, HomeCard } from '#core/navigation/index.ts';
import { chequeDuesProvider, chequesDueSoonProvider } from './store/cheques.ts';
import { openChequeForm } from './views/open-cheque.tsx';

const homeCard: HomeCard = {
  key: 'chek_due',
  title: ['چک‌های پیشِ‌رو', 'Upcoming cheques', 'الشيكات القادمة'],
  icon: 'receipt_long',
  sizes: ['medium'],
  usualSize: 'medium',
  isUsual: true,
  hasOwnFrame: true,
  hidesWhenEmpty: true,
  view: () => import('./views/home-card.tsx').then((module) => module.ChequesHomeCard),
  isEmpty: (get) => get(chequesDueSoonProvider)?.length === 0,
};

export const feature: Feature = {
  pages: {
    chek: () => import('./views/cheques-screen.tsx').then((module) => module.ChequesScreen),
    'chek-detail': () => import('./views/cheque-detail-screen.tsx').then((module) => module.ChequeDetailScreen),
  },
  homeCards: [homeCard],
  dues: chequeDuesProvider,
  editors: { chek: openChequeForm },
};

export { askedChequesProvider, chequesProvider, isChequeAskedProvider } from './store/cheques.ts';
export { ChequeDaysLeft } from './views/cheque-marks.tsx';
export { openCashing, openChequeForm, settleOverdueCheque } from './views/open-cheque.tsx';
