// Cheques: those that the household wrote and those that it was given.
import { lazy } from 'react';
import { type CarryOut, type Feature, type HomeCard, openFirstOf } from '#core/navigation/index.ts';
import { askedChequesProvider, chequeDuesProvider, chequesDueSoonProvider } from './store/cheques.ts';
import { takeToldCheques } from './store/told.ts';
import { openChequeForm, settleOverdueCheque } from './views/open-cheque.tsx';

/**
 * The card shows the same list that isEmpty counts, so a household with nothing late or due within
 * a week has an empty card, which hidesWhenEmpty speaks of.
 */
const homeCard: HomeCard = {
  key: 'chek_due',
  title: ['چک‌های پیشِ‌رو', 'Upcoming cheques', 'الشيكات القادمة'],
  about: ['چک‌هایی که سررسیدشان نزدیک است.', 'Cheques that fall due soon.', 'الشيكات التي يقترب استحقاقها.'],
  icon: 'receipt_long',
  sizes: ['medium'],
  usualSize: 'medium',
  hasOwnFrame: true,
  hidesWhenEmpty: true,
  view: () => import('./views/home-card.tsx').then((module) => module.ChequesHomeCard),
  // The list is undefined until the cheques are read, and undefined is not 0, so the card counts
  // as empty only once the list is known to hold nothing.
  isEmpty: (get) => get(chequesDueSoonProvider)?.length === 0,
};

/** Loaded when the assistant first proposes something. */
const carryOut: CarryOut = async (proposal) => (await import('./store/proposals.ts')).carryOut(proposal);

/**
 * React's lazy takes a module with a default export, so the named component is wrapped as one. The
 * import starts at the first render.
 */
const TransactionNote = lazy(() =>
  import('./views/transaction-note.tsx').then((module) => ({ default: module.TransactionNote })),
);

/**
 * All three kinds of proposal share one carryOut, which tells them apart by their type. The key
 * chek names the page, the editor and the tour alike.
 */
export const feature: Feature = {
  pages: {
    chek: () => import('./views/cheques-screen.tsx').then((module) => module.ChequesScreen),
    'chek-detail': () => import('./views/cheque-detail-screen.tsx').then((module) => module.ChequeDetailScreen),
  },
  effects: [takeToldCheques],
  homeCards: [homeCard],
  dues: chequeDuesProvider,
  fixes: [
    {
      key: 'chek.overdue',
      icon: 'event_busy',
      title: ['چک‌های سررسیدگذشته', 'Overdue cheques', 'الشيكات المتأخرة'],
      permission: 'chek_update',
      ...openFirstOf(askedChequesProvider, settleOverdueCheque),
    },
  ],
  slots: { recordedTransaction: TransactionNote },
  editors: { chek: openChequeForm },
  proposals: { create_cheque: carryOut, edit_cheque: carryOut, delete_cheque: carryOut },
  tours: { chek: async (start) => (await import('./tour.ts')).chequesTour(start) },
};

export { chequesProvider } from './store/cheques.ts';
