/*
 * Shows the services that match a typed query. Typing in the search box sets the query, each
 * render filters the full list by it, and the result decides between a notice and a stepped list
 * of rows. The count in the card's header is that of the services passed in, so it stays put while
 * searching.
 */
import { useState } from 'react';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { SearchBox } from '#core/ui/fields/search-box.tsx';
import { SteppedList } from '#core/ui/lists/show-more.tsx';
import type { Service } from '../../logic/reports.ts';
import { matching } from '../../logic/services.ts';
import { countText } from '../../logic/texts.ts';
import { Nothing } from '../pieces.tsx';
import { useWriting } from '../writing.ts';
import { ServiceRow } from './service-row.tsx';

const atOnce = 30;

export function AllServices({ services, days }: { services: readonly Service[]; days: number }) {
  const writing = useWriting();
  const { t } = writing;
  const [query, setQuery] = useState('');
  // Derived on each render, not stored. The query is also the key of the list below, so a changed
  // text mounts a new list and steps opened for one search don't carry over to the next.
  const found = matching(services, query);
  return (
    <TitledCard
      accentIcon
      icon="format_list_bulleted"
      title={t('همه‌ی سرویس‌ها', 'All services', 'كل الخدمات')}
      trailing={<span className="text-caption font-bold text-text-muted">{countText(services.length, writing)}</span>}
    >
      <SearchBox
        hint={t('جست‌وجو در مسیر یا متد', 'Search by path or method', 'البحث في المسار أو الطريقة')}
        onChanged={setQuery}
        value={query}
      />
      {found.length === 0 ? (
        <Nothing>{t('سرویسی پیدا نشد.', 'No service was found.', 'لم يُعثر على خدمة.')}</Nothing>
      ) : (
        <SteppedList
          collapsedCount={atOnce}
          itemBuilder={(index) => {
            // The assertion holds as long as the list asks only for indexes below itemCount, which
            // is found.length.
            const service = found[index]!;
            return <ServiceRow days={days} key={`${service.method} ${service.route}`} service={service} />;
          }}
          itemCount={found.length}
          key={query}
        />
      )}
    </TitledCard>
  );
}
