/*
 * Renders the card components with fixed sample content, one exported component for each group, so
 * their looks can be seen side by side. Each export takes no props and gets its texts from
 * useTexts, passing Persian, English and Arabic in that order. Callbacks that a component wants
 * but the sample doesn't need share one empty handler. Only the sheet in Hero reacts to a press
 * with code of its own; the other samples merely show states such as busy, danger, hidden or
 * expanded.
 */
import { useTexts } from '#core/state/language.ts';
import { PrimaryButton, SecondaryTextButton } from '../buttons/accent-buttons.tsx';
import { AppButton } from '../buttons/app-button.tsx';
import { GroupedListCard } from '../lists/grouped-list-card.tsx';
import { ExplainButton } from '../messages/explanation.tsx';
import { InfoBanner } from '../messages/info-banner.tsx';
import { AppSheetFrame } from '../messages/sheet-frame.tsx';
import { showAppSheet } from '../messages/sheets.ts';
import { AnimatedNumber } from '../motion/animated-number.tsx';
import { AccentEdgeOverlay } from '../motion/decorations.tsx';
import { StepProgressBar } from '../pages/step-progress-bar.tsx';
import { colorOf } from '../theme/palette.ts';
import { HeroCard, ShadowPanel, SurfaceCard, ToneNoteRow } from './accent-surfaces.tsx';
import { AppCard } from './app-card.tsx';
import { CollapsibleSection } from './collapsible-section.tsx';
import { GradientBannerCard } from './gradient-banner-card.tsx';
import { HeroIconBadge, IconPointList } from './hero-icon-badge.tsx';
import { OptionQuestionCard } from './option-question-card.tsx';
import { PromptCard } from './prompt-card.tsx';
import { SuggestionRail } from './suggestion-rail.tsx';
import { TitledCard } from './titled-card.tsx';

/**
 * Does nothing on purpose of the samples: some components draw a button or become pressable only
 * when given a handler, as SuggestionRail does with onDismiss.
 */
const press = () => {};

/**
 * Shows AnimatedNumber in three forms: a ten-digit value with a currency suffix at display size, a
 * negative amount with asMoney, and a small number with hidden set. The long value is the one that
 * tests the width of the banner.
 */
export const Banner = () => {
  const t = useTexts();
  return (
    <GradientBannerCard accentStripe>
      <p className="text-body">{t('دارایی خالص', 'Net worth', 'صافي الثروة')}</p>
      <AnimatedNumber className="text-display" value={1234567890} suffix=" ﷼" />
      <p className="pt-8 text-body">
        <AnimatedNumber value={-2500000} asMoney /> · <AnimatedNumber value={5} hidden />
      </p>
    </GradientBannerCard>
  );
};

/**
 * Nests a panel, a progress bar and two buttons inside a card that is itself pressable, all under
 * one seed colour. Only the primary button opens the sheet; the card and the secondary button get
 * the empty handler, so a press on them changes nothing here.
 */
export const Hero = () => {
  const t = useTexts();
  // The sheet's content is given as a function that receives close, so the button inside can end
  // the sheet it stands in. It is called as close() within an arrow function, which keeps the
  // press event from being passed along as an argument. The texts come from the t that Hero
  // obtained, as the callback calls no hook itself.
  const openSheet = () =>
    showAppSheet((close) => (
      <AppSheetFrame title={t('کارنامه', 'Report card', 'بطاقة الأداء')}>
        <div className="flex flex-col gap-12">
          <ToneNoteRow icon="savings" text={t('پس‌انداز', 'Savings', 'الادخار')} trailing="۱۲٪" />
          <AppButton label={t('باشه', 'OK', 'حسنًا')} fullWidth onPress={() => close()} />
        </div>
      </AppSheetFrame>
    ));
  return (
    <HeroCard seedColor="#7c3aed" onPress={press} label={t('کارنامه', 'Report card', 'بطاقة الأداء')}>
      <div className="flex flex-col gap-12">
        <p className="text-title">
          {t('کارنامه‌ی این ماه آماده است', 'This month’s report is ready', 'بطاقة هذا الشهر جاهزة')}
        </p>
        <StepProgressBar count={4} current={1} />
        <SurfaceCard>{t('سه نکته‌ی تازه', 'Three new points', 'ثلاث نقاط جديدة')}</SurfaceCard>
        <PrimaryButton
          id="toned-sheet"
          label={t('ببینیم', 'Show me', 'أرني')}
          icon="arrow_forward"
          onPress={openSheet}
        />
        <SecondaryTextButton label={t('بعداً', 'Later', 'لاحقًا')} onPress={press} />
      </div>
    </HeroCard>
  );
};

/**
 * Stacks the plainer cards in one column, with real-looking text in all three languages so that
 * lengths and text direction can be compared. The question card is rendered twice from [false,
 * true], once for each value of danger. Its id is built from that value, giving question-false and
 * question-true, so the two on the same page stay distinct; the key goes through String because
 * React's key type accepts no boolean.
 */
export const Cards = () => {
  const t = useTexts();
  return (
    <div className="flex flex-col gap-16">
      <TitledCard
        icon="event_note"
        accentIcon
        title={t('قسط‌های پیش رو', 'Upcoming installments', 'الأقساط القادمة')}
        subtitle={t('سه قسط تا پایان ماه', 'Three until the end of the month', 'ثلاثة حتى نهاية الشهر')}
      >
        <GroupedListCard raised>
          <p className="p-14">{t('وام خودرو', 'Car loan', 'قرض السيارة')}</p>
          <p className="p-14">{t('وام مسکن', 'Home loan', 'قرض المنزل')}</p>
        </GroupedListCard>
      </TitledCard>
      <AccentEdgeOverlay color={colorOf('warning')}>
        <AppCard>{t('سررسید نزدیک است', 'Due soon', 'موعد قريب')}</AppCard>
      </AccentEdgeOverlay>
      <ShadowPanel>{t('پنل', 'Panel', 'لوحة')}</ShadowPanel>
      <CollapsibleSection icon="tune" title={t('جزئیات بیشتر', 'More details', 'تفاصيل أخرى')} initiallyExpanded>
        {t('یادداشت و پیوست', 'Note and attachment', 'ملاحظة ومرفق')}
      </CollapsibleSection>
      <PromptCard
        icon="help_outline"
        title={t('این خرج لازم بود؟', 'Was this expense needed?', 'هل كانت هذه النفقة ضرورية؟')}
        message={t('یک نگاه کوتاه به خرج‌های هفته', 'A short look at the week', 'نظرة قصيرة على الأسبوع')}
        primaryLabel={t('لازم بود', 'It was', 'نعم')}
        onPrimary={press}
        secondaryLabel={t('نه', 'No', 'لا')}
        onSecondary={press}
      />
      {[false, true].map((danger) => (
        <OptionQuestionCard
          body={t('اگر همین است فقط وصلش می‌کنیم.', 'If it is, we just link it.', 'إن كانت هي فسنربطها فقط.')}
          danger={danger}
          extraLabel={t('بعداً بپرس', 'Ask later', 'اسأل لاحقًا')}
          icon="link"
          id={`question-${danger}`}
          key={String(danger)}
          onExtra={press}
          onPrimary={press}
          onSecondary={press}
          primaryIcon="link"
          primaryLabel={t('بله، وصلش کن', 'Yes, link it', 'نعم، اربطها')}
          secondaryLabel={t('نه', 'No', 'لا')}
          title={t('این تراکنش اجاره‌ی این ماه بود؟', 'Was this the rent?', 'هل كانت هذه دفعة الإيجار؟')}
        />
      ))}
      <div className="flex gap-12">
        <InfoBanner icon="auto_awesome" onPress={press} text={t('تازه', 'New', 'جديد')} tone="info" />
        <InfoBanner icon="warning" onPress={press} text={t('ناقص', 'Incomplete', 'ناقص')} tone="warning" />
      </div>
    </div>
  );
};

/**
 * Three cards with equal texts but different states. Index 0 is falsy and gets the warning colour,
 * while 1 and 2 get success. Only index 1 is busy, so the middle card shows the spinner in place
 * of its label and ignores presses on its action. As onDismiss is given, each card also has its
 * close button. The letters serve as ids and therefore as React keys.
 */
export const Suggestions = () => {
  const t = useTexts();
  return (
    <SuggestionRail
      title={t('قسط ثبت‌نشده', 'Unrecorded installment', 'قسط غير مسجل')}
      subtitle={t('از پیامک‌های بانکی', 'From your bank SMS', 'من رسائل البنك')}
      onAction={press}
      onDismiss={press}
      items={['a', 'b', 'c'].map((id, index) => ({
        id,
        title: t('وام خودرو بانک ملت', 'Car loan', 'قرض السيارة'),
        icon: 'credit_card',
        color: colorOf(index ? 'success' : 'warning'),
        detail: t('۳ بار، آخرین ۵ مرداد', '3 times', '٣ مرات'),
        value: t('۴٫۵ میلیون', '4.5M', '٤٫٥ مليون'),
        actionLabel: t('ثبت', 'Record', 'تسجيل'),
        busy: index === 1,
      }))}
    />
  );
};

/**
 * Pairs the badge, here with its second icon, with a list of two points. Each point brings its own
 * colour, so the list is seen with more than one accent.
 */
export const Introduction = () => {
  const t = useTexts();
  return (
    <div className="flex flex-col items-center gap-16">
      <HeroIconBadge icon="sms" secondIcon="lock" />
      <IconPointList
        points={[
          {
            icon: 'lock',
            color: colorOf('success'),
            title: t('روی گوشی خودت', 'On your own phone', 'على هاتفك'),
            body: t('پیامک‌ها جایی فرستاده نمی‌شوند.', 'Messages are not sent anywhere.', 'لا تُرسل الرسائل إلى أي مكان.'),
          },
          {
            icon: 'bolt',
            color: colorOf('info'),
            title: t('خودکار', 'By itself', 'تلقائيًا'),
            body: t('تراکنش‌ها خودشان ثبت می‌شوند.', 'Transactions record themselves.', 'تُسجل المعاملات وحدها.'),
          },
        ]}
      />
    </div>
  );
};

/**
 * The sentence and the rows have to agree: 12M this month against 15M on average is what makes
 * "below your average" true, and the ok tone fits that. Change the figures and the text together,
 * in all three languages.
 */
export const Explanation = () => {
  const t = useTexts();
  return (
    <ExplainButton
      explanation={{
        tone: 'ok',
        text: t('هزینه‌ی این ماه کمتر از میانگین است.', 'This month is below your average.', 'هذا الشهر أقل من معدلك.'),
        rows: [
          { label: t('این ماه', 'This month', 'هذا الشهر'), value: t('۱۲ میلیون', '12M', '١٢ مليون') },
          { label: t('میانگین', 'Average', 'المعدل'), value: t('۱۵ میلیون', '15M', '١٥ مليون') },
        ],
      }}
      onAsk={press}
    />
  );
};
