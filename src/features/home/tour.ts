// The tour of home: card by card, as the person arranged it.

import { shown, told } from '#core/live/tour-steps.ts';
import type { TourBuilder } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { whenRead } from '#core/storage/index.ts';
import { shownCardsProvider } from './store/cards.ts';
import { kindsProvider } from './store/kinds.ts';

/**
 * Builds the steps anew at each call, so they follow the arrangement of that moment: a welcome,
 * the cards in their order, and last the tile for adding one, whose key AddCardTile sets as its
 * tour target.
 */
export const homeTour: TourBuilder = async () => {
  // Awaited before the kinds are taken from the store, because a step needs both.
  const cards = await whenRead(shownCardsProvider);
  const kinds = appStore().get(kindsProvider);
  return {
    route: '/app/home',
    isSection: true,
    steps: [
      {
        ...told(
          'auto_awesome',
          ['گشتی در خانه‌ات', 'Let’s tour your home', 'لنتجول في صفحتك الرئيسية'],
          [
            'همه‌ی کارت‌ها را به همین ترتیب می‌بینیم. آماده‌ای؟',
            'One card after the other, as they stand now. Ready?',
            'بطاقة بطاقة، كما هي مرتبة الآن. هل أنت مستعد؟',
          ],
        ),
        isWelcome: true,
      },
      ...cards.flatMap(({ id, key }) => {
        // A card without a known kind, or whose kind has no text about itself, drops out without a
        // gap: three cards of which one has no text give four steps.
        const { about, icon, title } = kinds.get(key) ?? {};
        return about && icon && title ? [shown(`home.widget.${id}`, icon, title, about)] : [];
      }),
      shown(
        'home.layout',
        'dashboard_customize',
        ['افزودن ویجت', 'Add widget', 'إضافة ودجت'],
        [
          'هر وقت خواستی کارت تازه بگذار یا همه را از نو بچین.',
          'Add a card or arrange them anew whenever you like.',
          'أضف بطاقة أو أعد ترتيبها متى شئت.',
        ],
      ),
    ],
  };
};
