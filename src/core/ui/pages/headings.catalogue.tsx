/*
 * Renders the headings nested as on a page: one above a section, one at the top of a card with the
 * small ones inside, and one for a day. Two further samples lay out the icon tiles and the links
 * to a full list.
 */
import { useTexts } from '#core/state/language.ts';
import { AllLink } from '../buttons/small-links.tsx';
import { AppCard } from '../cards/app-card.tsx';
import { IconTile } from '../cards/icon-tile.tsx';
import { CardHeading, DayHeading, GroupHeading, PartHeading, SectionHeading } from './headings.tsx';

const press = () => {};

export const Headings = () => {
  const t = useTexts();
  // Serves both the section and the card heading, so their looks differ on the same words; the
  // card's takes level 3 because it stands within the section.
  const title = t('سررسیدهای نزدیک', 'Upcoming dues', 'الاستحقاقات القريبة');
  return (
    <div>
      <SectionHeading onAll={press} title={title} />
      <AppCard>
        <CardHeading
          detail={t('تا آخر ماه', 'Until the end of the month', 'حتى نهاية الشهر')}
          icon="event"
          level={3}
          title={title}
        />
        <div className="flex flex-col gap-10">
          <PartHeading>{t('روزهای یادآوری', 'Reminder days', 'أيام التذكير')}</PartHeading>
          <GroupHeading>{t('امروز', 'Today', 'اليوم')}</GroupHeading>
        </div>
      </AppCard>
      <DayHeading>
        {t('امروز', 'Today', 'اليوم')}
        <span>{t('۷ ساعت', '7 hours', '7 ساعات')}</span>
      </DayHeading>
    </div>
  );
};

/**
 * A tile takes a named tone or a colour of its own. The last two differ only in size, 36 being
 * what the headings use.
 */
export const Tiles = () => (
  <div className="flex flex-wrap gap-12">
    {(['primary', 'success', 'warning', 'danger', 'info', 'gold', 'neutral'] as const).map((tone) => (
      <IconTile icon="savings" key={tone} tone={tone} />
    ))}
    <IconTile color="#7a5af8" icon="receipt_long" />
    <IconTile color="#7a5af8" icon="receipt_long" size={36} />
  </div>
);

/**
 * The first link passes no label and leaves the wording to AllLink.
 */
export const Links = () => {
  const t = useTexts();
  return (
    <div className="flex items-center gap-16">
      <AllLink onPress={press} />
      <AllLink label={t('همه‌ی وام‌ها', 'All loans', 'كل القروض')} onPress={press} />
    </div>
  );
};
