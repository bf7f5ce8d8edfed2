// One topic: what it covers, its sections, what people ask, and the way to the next.
import { useAtomValue } from 'jotai';
import { useEffect, useRef } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { guideTopics } from '#core/model/guide/topics.ts';
import { changeAddress, usePage } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { HeroHeader } from '#core/ui/pages/hero-header.tsx';
import { NotFoundPage } from '#core/ui/pages/page-top-bar.tsx';
import { Block } from './blocks.tsx';
import { lookOfTopic } from './looks.ts';
import { Needs } from './needs.tsx';
import { TourButton } from './tour-button.tsx';
import { useGuideTopics } from './use-topics.ts';

/**
 * The chapter id in the address is looked up in the list of readable topics, and its position
 * there decides the rest: the number in the title, the topic shown and the next chapter. The
 * button at the end changes the address of this same page instead of opening another, so the
 * component can stay mounted from one topic to the next. That is why the scroll position and the
 * tour button have to be reset per topic.
 */
export function TopicScreen() {
  const t = useTexts();
  const page = usePage();
  const top = useRef<HTMLDivElement>(null);
  const permissions = useAtomValue(permissionSetProvider);
  const visible = useGuideTopics();
  // The ids are widened to plain strings so that the raw parameter can be compared with them. An
  // unknown id, or one the person may not read, gives -1.
  const index = visible.map(String).indexOf(page.params.chapterId ?? '');
  // biome-ignore lint/correctness/useExhaustiveDependencies: the next topic begins at its top
  useEffect(() => {
    // In braces: newer browsers give a promise back, which React would take for the end of the effect.
    top.current?.closest('main')?.scrollTo(0, 0);
  }, [index]);
  // Index -1 reads as undefined, just like a place past the end.
  const id = visible[index];
  // Until the permissions are loaded a topic may be missing only for the moment, so the page then
  // shows as loading. The hooks stand above this return because React needs the same ones on every
  // render.
  if (!id) return <NotFoundPage loading={!permissions.loaded} />;

  const { title, summary, needs, sections, problems = [] } = guideTopics[id];
  const { color } = lookOfTopic(id);
  // Taken from the same filtered list, so the button skips topics that are hidden from the person.
  // After the last topic this is undefined and the button is left out.
  const next = visible[index + 1];
  const number = index + 1;
  // `TourButton` is keyed by the topic, which gives it fresh state for each one; otherwise the
  // button of the previous topic could stay until the new lookup answers.
  return (
    <div ref={top}>
      <HeroHeader
        accent={color}
        fallbackRoute="/app/guide"
        title={`${t(`${number}`, `${number}`, `${number}`)}. ${t(...title)}`}
      >
        <p className="text-body-large">{t(...summary)}</p>
        <Needs needs={needs} />
        <TourButton id={id} key={id} />
      </HeroHeader>
      <div className="flex flex-col gap-10 px-16 pt-16 pb-safe-24">
        {sections.map((section) => (
          <TitledCard key={section.title[1]} title={t(...section.title)}>
            <div className="flex flex-col gap-10">
              {section.blocks.map((block) => (
                <Block block={block} color={color} key={Object.keys(block)[0]} />
              ))}
            </div>
          </TitledCard>
        ))}
        {problems.length > 0 && (
          <TitledCard icon="help_outline" title={t('به مشکلی خوردی؟', 'Ran into a problem?', 'واجهت مشكلة؟')}>
            <dl className="flex flex-col gap-10 divide-y divide-border">
              {problems.map(({ question, answer }) => (
                <div className="pb-10 last:pb-0" key={question[1]}>
                  <dt className="text-body font-bold">{t(...question)}</dt>
                  <dd className="mt-3 text-body leading-[1.7] text-text-secondary">{t(...answer)}</dd>
                </div>
              ))}
            </dl>
          </TitledCard>
        )}
        {next && (
          <AppButton
            trailingIcon="chevron_right"
            label={`${t('فصل بعدی', 'Next chapter', 'الفصل التالي')}: ${t(...guideTopics[next].title)}`}
            onPress={() => changeAddress(page.id, `/app/guide/${next}`)}
            variant="ghost"
          />
        )}
      </div>
    </div>
  );
}
