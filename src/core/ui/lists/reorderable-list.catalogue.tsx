/*
 * Shows three cards that can be put into another order by their handles. The story keeps the order
 * itself and takes each new one from the list, while names are looked up by id, so a change of
 * language leaves the order alone.
 */
import { useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '../cards/app-card.tsx';
import { ReorderableList } from './reorderable-list.tsx';

export const Rows = () => {
  const t = useTexts();
  const [order, setOrder] = useState([{ id: 'food' }, { id: 'house' }, { id: 'car' }]);
  const names: Record<string, string> = {
    food: t('خوراک', 'Food', 'طعام'),
    house: t('خانه', 'House', 'منزل'),
    car: t('خودرو', 'Car', 'سيارة'),
  };
  return (
    <ReorderableList items={order} nameOf={({ id }) => names[id]!} onReordered={(moved) => setOrder([...moved])}>
      {({ id }, handle) => (
        <AppCard padding="flex items-center py-4 pe-16">
          {handle}
          <span className="text-body">{names[id]}</span>
        </AppCard>
      )}
    </ReorderableList>
  );
};
