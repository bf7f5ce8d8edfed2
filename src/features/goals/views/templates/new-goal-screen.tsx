// The beginning of a new goal: a ready-made one with a few questions, or one of the person's own.
import { useAtomValue } from 'jotai';
import { useOrder, usePage } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { showGuidedFlow } from '#core/ui/pages/guided-flow.tsx';
import { guideToolbarAction } from '#core/ui/pages/header-actions.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { colorOf, inkOf, tintOf } from '#core/ui/theme/palette.ts';
import type { GoalTemplate } from '../../logic/templates.ts';
import { goalTemplatesProvider } from '../../store/templates.ts';
import { newGoalText } from '../texts.ts';
import { openOwnGoal } from './own-goal.ts';
import { TemplateFlow } from './template-flow.tsx';
import { templateLook } from './template-looks.ts';

/**
 * The one way into a template, for a pressed tile and for a template named in the address. The
 * close function that the flow hands over becomes the onClose of TemplateFlow.
 */
const open = (template: GoalTemplate) =>
  void showGuidedFlow((close) => <TemplateFlow onClose={close} template={template} />);

export function NewGoalScreen() {
  const t = useTexts();
  // The skeleton shows only while there is neither a list nor an error. If loading fails, the page
  // still appears with the Custom tile alone, so a goal of one's own can be started without any
  // templates.
  const { value: templates, error } = useAtomValue(goalTemplatesProvider);
  const asked = usePage().query.get('template');
  // The second argument tells whether the templates are there yet. The callback relies on it,
  // since it reads templates with an exclamation mark and must not run earlier. A key that matches
  // no template opens nothing and leaves the person on the list.
  useOrder(['template'], templates !== undefined, () => {
    const template = templates!.find(({ key }) => key === asked);
    if (template) open(template);
  });
  return (
    <AppPinnedHeaderPage actions={[guideToolbarAction(t, 'hadaf')]} title={newGoalText(t)}>
      {!templates && !error ? (
        <LoadingSkeleton padding="none" />
      ) : (
        <>
          <p className="pb-14 text-body text-text-muted">
            {t(
              'یکی رو انتخاب کن؛ با چند سؤالِ کوتاه، برنامه‌ی واقعی‌اش رو از پس‌اندازِ خودت می‌سازیم.',
              'Pick one; a few short questions and we build a real plan from your own savings.',
              'اختر واحدًا؛ ببضعة أسئلة قصيرة نبني خطة واقعية من مدخراتك.',
            )}
          </p>
          <div className="grid grid-cols-[repeat(auto-fit,minmax(min(100%,9.5rem),1fr))] gap-12">
            {templates?.map((template) => {
              // Colour and icon are worked out from the template by templateLook, which the
              // question pages and the plan use as well, so a tile and the flow behind it look
              // alike.
              const { color, iconName } = templateLook(template);
              const { key, title, description } = template;
              return (
                <Tile
                  color={color}
                  description={description}
                  icon={iconName}
                  key={key}
                  onPress={() => open(template)}
                  title={title}
                />
              );
            })}
            <Tile
              color={colorOf('neutral')}
              description={t(
                'هدفِ خودت، با واحد و مبلغِ خودت',
                'Your own goal, your unit and amount',
                'هدفك الخاص بوحدتك ومبلغك',
              )}
              icon="add"
              onPress={() => void openOwnGoal()}
              title={t('دلخواه', 'Custom', 'مخصص')}
            />
          </div>
        </>
      )}
    </AppPinnedHeaderPage>
  );
}

interface TileProps {
  icon: IconName;
  color: string;
  title: string;
  /**
   * With null, or an empty text, the line is left out.
   */
  description: string | null;
  onPress: () => void;
}

/**
 * Serves the templates and the Custom tile alike. A single colour is enough: tintOf makes the
 * background of the round badge from it and inkOf the colour of the icon, so the two always belong
 * together.
 */
const Tile = ({ icon, color, title, description, onPress }: TileProps) => (
  <AppCard onPress={onPress} padding="p-14">
    <div className="flex min-h-128 flex-col gap-4">
      <span
        className="grid size-46 place-items-center rounded-full"
        style={{ background: tintOf(color, 16), color: inkOf(color) }}
      >
        <Icon name={icon} size={22} />
      </span>
      <span className="pt-10 text-body-large font-bold">{title}</span>
      {description && <span className="text-caption text-text-muted">{description}</span>}
    </div>
  </AppCard>
);
