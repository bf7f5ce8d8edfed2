// Asks for an article and shows what became of those that were asked for.
import { useAtomValue } from 'jotai';
import { useEffect, useRef, useState } from 'react';
import type { TopicIdea } from '#core/model/records/article-writing.ts';
import { dataOrThrow } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';
import { SelectField } from '#core/ui/fields/select-field.tsx';
import { showToast } from '#core/ui/messages/toast.tsx';
import { useAttempt } from '#core/ui/messages/use-attempt.ts';
import { useSaving } from '#core/ui/messages/use-saving.ts';
import { reducesMotion } from '#core/ui/theme/motion.ts';
import { beginJob } from '../../store/jobs.ts';
import { skillsProvider } from '../../store/skills.ts';
import { IdeasPanel } from './ideas-panel.tsx';
import { JobList } from './job-list.tsx';

interface Wish {
  readonly topic: string;
  readonly primaryKeyword: string;
  readonly notes: string;
  /** The idea that it was filled from. */
  readonly suggestionId: string | undefined;
}

/**
 * Serves as the first state and as the state after a successful request. It is shared, so it must
 * not be changed in place; change copies before it alters.
 */
const empty: Wish = { topic: '', primaryKeyword: '', notes: '', suggestionId: undefined };

export function GenerateTab() {
  const t = useTexts();
  const form = useRef<HTMLDivElement>(null);
  const [wish, setWish] = useState(empty);
  const [chosenSkill, setSkill] = useState<string>();
  const [shown, setShown] = useState(0);
  // Disabled skills are left out before anything is chosen. While the skills have no value yet,
  // this is an empty list.
  const skills = useAtomValue(skillsProvider).value?.filter(({ enabled }) => enabled) ?? [];
  // Worked out at each drawing, not stored. The chosen skill counts as long as it is still among
  // the enabled ones, then the default, then the first. If 'b' was chosen and is disabled
  // meanwhile, the default takes over by itself. With no enabled skill it is undefined: the field
  // isn't drawn and no skillId is sent.
  const skill = skills.find(({ id }) => id === chosenSkill) ?? skills.find(({ isDefault }) => isDefault) ?? skills[0];
  const opId = useAttempt(wish);
  const saving = useSaving(t('مقاله درخواست نشد', 'The article was not asked for', 'لم تُطلب المقالة'));
  // Builds on the held wish and not on the one from the last drawing, so two changes in quick
  // succession don't undo one another.
  const change = (part: Partial<Wish>) =>
    setWish((held) => {
      // With suggestionId '7', emptying the topic drops the '7', and typing the same topic again
      // doesn't bring it back. Editing the topic without emptying it keeps the link to the idea.
      const next = { ...held, ...part };
      // Without its topic it is another article.
      return next.topic.trim() ? next : { ...next, suggestionId: undefined };
    });
  // The counter starts at 0, so opening the page doesn't scroll. Being a count and not a flag, it
  // also changes when the same idea is used twice, and the form comes into view again. As an
  // effect it runs after the filled form was drawn.
  useEffect(() => {
    if (shown > 0) form.current?.scrollIntoView({ block: 'start', behavior: reducesMotion() ? 'auto' : 'smooth' });
  }, [shown]);
  // Replaces the whole wish, so anything typed before, the notes included, gives way to the idea.
  // The skill is held apart and stays.
  const use = ({ id, title, primaryKeyword, secondaryKeywords }: TopicIdea) => {
    // From 'a' and 'b' comes 'a، b', and in English the note 'Secondary keywords: a، b'. Without
    // further keywords the empty text passes through the && and becomes the notes, so they are a
    // text either way.
    const further = secondaryKeywords.join('، ');
    const notes = further && t(`کلمات فرعی: ${further}`, `Secondary keywords: ${further}`, `كلمات ثانوية: ${further}`);
    setWish({ topic: title, primaryKeyword, notes, suggestionId: id });
    setShown((count) => count + 1);
  };
  const { topic, primaryKeyword, notes, suggestionId } = wish;
  // The request and what follows its success are two separate callbacks. In the first, dataOrThrow
  // turns a failed answer into an exception; the second empties the form. Optional fields that are
  // blank after trimming are left out of the body altogether, so notes of '  ' aren't sent. The
  // skill sent is the one on display, also when nobody picked it by hand.
  const send = () =>
    void saving.save(
      async (signal) =>
        void dataOrThrow(
          await beginJob(
            {
              topic: topic.trim(),
              ...(primaryKeyword.trim() && { primaryKeyword: primaryKeyword.trim() }),
              ...(notes.trim() && { notes: notes.trim() }),
              ...(skill && { skillId: skill.id }),
              ...(suggestionId && { suggestionId }),
            },
            { opId, signal },
          ),
        ),
      () => {
        // This also clears the suggestionId, so the card and the idea in the panel above lose
        // their marking. The chosen skill stays for the next article.
        setWish(empty);
        showToast({
          kind: 'success',
          icon: 'auto_awesome',
          title: t('مقاله به صف نوشتن رفت', 'Generation job queued', 'أُضيفت المقالة إلى الانتظار'),
        });
      },
    );
  // The fields are inert while a request is under way, so what is on screen stays what was sent.
  // Pressing the chip drops just the link to the idea and leaves the texts. The button waits for a
  // topic that isn't blank, the one field that must be filled.
  return (
    <div className="flex flex-col gap-16">
      <IdeasPanel appliedId={suggestionId} onUse={use} />
      <div className="scroll-mt-80" ref={form}>
        <AppCard padding="flex flex-col gap-14 p-14" raised={false} selected={suggestionId !== undefined}>
          <div className="flex flex-col gap-14" inert={saving.busy}>
            <AppTextField
              label={t('موضوع مقاله', 'Article topic', 'موضوع المقالة')}
              maxLines={3}
              onChanged={(next) => change({ topic: next })}
              required
              value={topic}
            />
            {suggestionId && (
              <div>
                <ChoiceChip
                  label={t('از پیشنهادها', 'From suggestion', 'من الاقتراحات')}
                  onPress={() => change({ suggestionId: undefined })}
                  selected
                />
              </div>
            )}
            <AppTextField
              label={t('کلمه‌ی کلیدی اصلی، اختیاری', 'Primary keyword, optional', 'الكلمة المفتاحية الرئيسية، اختياري')}
              onChanged={(next) => change({ primaryKeyword: next })}
              value={primaryKeyword}
            />
            <AppTextField
              label={t('یادداشت، اختیاری', 'Notes, optional', 'ملاحظات، اختياري')}
              maxLines={2}
              onChanged={(next) => change({ notes: next })}
              value={notes}
            />
            {skill && (
              <SelectField
                label={t('مهارت', 'Skill', 'المهارة')}
                onChanged={setSkill}
                options={skills.map(({ id, title }) => ({ value: id, label: title }))}
                value={skill.id}
              />
            )}
          </div>
          <p className="text-caption text-text-muted">
            {t(
              'با مدل زبانی چند دقیقه طول می‌کشد؛ می‌توانی از این صفحه بروی و بعداً برگردی.',
              'With a language model it takes a few minutes; you can leave this page and come back later.',
              'يستغرق بضع دقائق مع نموذج لغوي؛ يمكنك مغادرة هذه الصفحة والعودة لاحقًا.',
            )}
          </p>
          <AppButton
            disabled={!topic.trim()}
            fullWidth
            icon="auto_awesome"
            label={t('نوشتن مقاله', 'Write article', 'اكتب المقالة')}
            loading={saving.busy}
            onPress={send}
          />
        </AppCard>
      </div>
      <JobList />
    </div>
  );
}
