// A long text of the office while somebody writes it. What nobody outside sees yet is saved by itself; what is out already
// changes only when the writer says so. Until the server has it, every letter is kept on this device, together with the text on
// which it began: what a colleague wrote meanwhile is joined with it, and nobody's words are replaced unasked.
import type { ApiError } from '#core/model/api-error.ts';
import { equal } from '#core/model/equal.ts';
import { newId } from '#core/model/ids.ts';
import type { RecordType } from '#core/model/record.ts';
import type { ApiResult } from '#core/network/index.ts';
import type { KeyValueStore } from '#core/platform/key-value-store.ts';
import { now, Signal } from '#core/platform/phone.ts';
import { tr } from '#core/state/language.ts';
import { bothStand } from '../texts.ts';
import { type KeptText, KeptTexts } from './kept-texts.ts';
import { fieldsOf, meet } from './meet.ts';

export interface Written<R> {
  readonly record: RecordType<R>;
  /** What is missing something cannot be saved. */
  readonly hasContent: (draft: R) => boolean;
  /** Whether people read it by now, or will by itself; "always" for what is in use as soon as it is saved. */
  readonly isOut: 'always' | ((record: R) => boolean);
  /** How far it is on its way to readers, where there is more than out or not. */
  readonly stage?: (record: R) => string;
  /** The name by which the server tells that such texts changed. */
  readonly table: string;
  readonly load: (id: string) => Promise<ApiResult<R>>;
  /** Gives the record as the server has it then. It is made with the first save, under the id of the draft. */
  readonly save: (saved: R | undefined, draft: R) => Promise<ApiResult<R>>;
  /** The beginning of the names under which drafts are kept. */
  readonly backups: string;
}

export interface EditorState<R> {
  readonly isLoading: boolean;
  /** Why it could not be read. */
  readonly loadError: ApiError | undefined;
  /** As the server has it; undefined until it was saved once. */
  readonly record: R | undefined;
  readonly draft: R;
  /** Something in the draft is not on the server. */
  readonly hasChanges: boolean;
  readonly canBeSaved: boolean;
  /** People read it by now, or will by itself: it is saved only when the writer says so. */
  readonly isOut: boolean;
  readonly isSaving: boolean;
  readonly wasSaved: boolean;
  readonly saveError: ApiError | undefined;
  /** What was written here earlier and never reached the server. */
  readonly backup: R | undefined;
  /** A colleague changed the same lines: both versions stand in the text. */
  readonly isDoubled: boolean;
  /**
   * The fields, such as a title, of which a colleague wants another version; it stands in `record`. Nothing is saved by itself
   * until the writer has decided.
   */
  readonly undecided: readonly string[];
}

/** A colleague changed the same. */
const isDisputed = (error: ApiError | undefined): error is Extract<ApiError, { kind: 'server' }> =>
  error?.kind === 'server' && error.present !== undefined;

/** A pause of so many ms in the writing. */
const pause = 2500;
/** So often a save begins anew because colleagues wrote, too. */
const mostTries = 3;

// biome-ignore lint/suspicious/noExplicitAny: texts of every kind stand side by side
const underWork = new Map<string, TextEditor<any>>();

export class TextEditor<R extends { readonly id: string }> {
  state: EditorState<R>;
  /** Somebody has it before them. */
  isOpen = false;
  readonly #kind: Written<R>;
  readonly #kept: KeptTexts<R>;
  readonly #changed = new Signal();
  #empty: R;
  #place: string;
  /** Offered to be taken up again. */
  #offered: KeptText<R> | undefined;
  /** The first version, sent without an answer: the server may have it. */
  #tried: R | undefined;
  #underWay: Promise<boolean> | undefined;
  #timer: ReturnType<typeof setTimeout> | undefined;

  /** @param id of what is there already; a new text without one */
  constructor(kind: Written<R>, store: KeyValueStore, id?: string) {
    this.#kind = kind;
    this.#kept = new KeptTexts(kind.record, store, kind.backups);
    this.#place = this.#kept.placeFor(newId());
    this.#empty = kind.record.read({ id: id ?? newId() });
    this.state = {
      isLoading: id !== undefined,
      loadError: undefined,
      record: undefined,
      draft: this.#empty,
      hasChanges: false,
      canBeSaved: false,
      isOut: false,
      isSaving: false,
      wasSaved: false,
      saveError: undefined,
      backup: undefined,
      isDoubled: false,
      undecided: [],
    };
    if (id) void this.load();
    else this.#offer();
  }

  /** Goes on with what was left on this device, without anybody before it. */
  static async sendKept<R extends { readonly id: string }>(
    kind: Written<R>,
    store: KeyValueStore,
  ): Promise<readonly TextEditor<R>[]> {
    const sent: TextEditor<R>[] = [];
    if (kind.isOut === 'always') return sent;
    // In the order in which they were written.
    for (const kept of new KeptTexts(kind.record, store, kind.backups).all().toReversed()) {
      if (!kept.isNew && !kept.began) continue;
      let editor: TextEditor<R> | undefined = underWork.get(kept.place);
      if (editor?.isOpen) continue;
      if (!editor) {
        editor = new TextEditor(kind, store);
        editor.#turnTo(kept);
      }
      if (editor.#savesItself && (await editor.saveAll())) sent.push(editor);
    }
    return sent;
  }

  readonly listen = (heard: () => void) => this.#changed.listen(heard);

  async load() {
    this.#set({ isLoading: true, loadError: undefined });
    const answer = await this.#kind.load(this.#empty.id);
    if (!answer.ok) return this.#set({ isLoading: false, loadError: answer.error });
    this.#set({ isLoading: false, record: answer.value, draft: answer.value });
    this.#offer();
  }

  edit(changes: Partial<R>) {
    const { draft, saveError } = this.state;
    this.#set({ draft: { ...draft, ...changes }, saveError: isDisputed(saveError) ? saveError : undefined });
    this.#keep();
    this.#saveLater();
  }

  /** One save at a time: whoever asks meanwhile waits for the same. */
  save(): Promise<boolean> {
    clearTimeout(this.#timer);
    this.#underWay ??= this.#send().finally(() => {
      this.#underWay = undefined;
    });
    return this.#underWay;
  }

  /** The server can be reached again. */
  resume() {
    if (this.state.saveError?.kind === 'network' && this.#savesItself) void this.save();
  }

  /** Until the server has the last word; false when that fails. */
  async saveAll(): Promise<boolean> {
    while (!this.state.record || this.state.hasChanges) if (!(await this.save())) return false;
    return true;
  }

  /** Does something with the saved record, such as taking it back. What is being written stays. */
  async act(action: (id: string) => Promise<ApiResult<R>>): Promise<ApiResult<R>> {
    const { record } = this.state;
    const answer = await action(record!.id);
    if (answer.ok) this.#take(answer.value, record!);
    return answer;
  }

  /**
   * Somebody changed such texts. Whoever writes gets other words with the next save, so that nothing moves under their hands,
   * but hears at once that a colleague or the clock brought the text out.
   */
  async follow() {
    const { record, isLoading, loadError } = this.state;
    if (!record && !isLoading && !loadError) this.#offer();
    if (!record || this.#underWay) return;
    const answer = await this.#kind.load(record.id);
    if (!answer.ok || this.#underWay || this.state.record !== record) return;
    const isLeftAlone = !this.state.hasChanges;
    if (isLeftAlone || this.#stageOf(answer.value) !== this.#stageOf(record)) this.#take(answer.value, record);
    if (isLeftAlone) this.#offer();
  }

  /** Takes up what is offered. What stands here already is kept, too. */
  restore() {
    const kept = this.#offered;
    if (!kept) return;
    const { record } = this.state;
    TextEditor.#takeFrom(kept.place);
    this.#turnTo(kept);
    if (record?.id === kept.draft.id) this.#take(record, kept.began ?? this.#empty);
    this.#offer();
  }

  discard() {
    if (!this.#offered) return;
    const { place } = this.#offered;
    TextEditor.#takeFrom(place);
    this.#kept.forget(place);
    this.#offer();
  }

  /** The writer has read what a colleague made of it, and decides. */
  decide(whose: 'mine' | 'theirs') {
    const { undecided, record, draft } = this.state;
    const taken = whose === 'theirs' && record ? fieldsOf(record, undecided) : {};
    this.#set({ draft: { ...draft, ...taken }, undecided: [], saveError: undefined });
    this.#keep();
    this.#saveLater();
  }

  /** The writer has read that both versions stand there. */
  noteDoubled() {
    this.#set({ isDoubled: false });
  }

  async #send(triesLeft = mostTries): Promise<boolean> {
    const place = this.#place;
    const { record, draft: sent, canBeSaved } = this.state;
    if (!canBeSaved) return false;
    const tried = this.#tried;
    if (!record) this.#tried = sent;
    this.#set({ isSaving: true, saveError: undefined });
    this.#keep();
    const answer = await this.#kind.save(record, sent);
    // Another text stands here by now; what is kept of this one is sent again and changes nothing.
    if (place !== this.#place) return answer.ok;
    if (answer.ok) {
      this.#set({ isSaving: false, wasSaved: true, undecided: [] });
      // A first save that seemed lost may have arrived: then that is what the server has.
      const isOlder = !record && tried && !this.#isSame(sent, answer.value);
      this.#take(answer.value, isOlder ? tried : sent);
      return true;
    }
    const { error } = answer;
    if (record && error.kind === 'notFound') this.#beginAnew();
    const present =
      error.kind === 'network' || !this.state.record ? undefined : await this.#kind.load(this.state.record.id);
    this.#set({ isSaving: false, saveError: error });
    if (!present?.ok) return false;
    if (!isDisputed(error)) {
      // Perhaps because it came out meanwhile.
      if (this.#stageOf(present.value) !== this.#stageOf(record!)) this.#take(present.value, record!);
      return false;
    }
    this.#join(record!, present.value);
    this.#keep();
    if (this.#savesItself && triesLeft > 0) return this.#send(triesLeft - 1);
    // The sentence of the server speaks of replacing the other version.
    if (this.state.undecided.length === 0) this.#set({ saveError: { ...error, message: tr(...bothStand) } });
    return false;
  }

  /** @param began how everything stood for whoever wrote on meanwhile */
  #take(record: R, began: R) {
    const { draft } = this.state;
    if (this.#isSame(draft, record)) this.#set({ record });
    else this.#join(began, record);
    this.#keep();
    this.#saveLater();
  }

  /** Puts together what the writer and others made of the same. @param record as the server has it by now */
  #join(began: R, record: R) {
    const { draft, isDoubled, undecided } = meet(this.#kind.record, began, this.state.draft, record);
    this.#set({
      record,
      draft,
      isDoubled: isDoubled || this.state.isDoubled,
      undecided: [...new Set([...this.state.undecided, ...undecided])],
    });
  }

  /** A colleague deleted it: saved once more, it is a new text with all that stands here. */
  #beginAnew() {
    const { read, body } = this.#kind.record;
    const id = newId();
    this.#empty = read({ id });
    this.#tried = undefined;
    this.#set({ record: undefined, draft: read({ ...body(this.state.draft), id }), undecided: [] });
    this.#keep();
  }

  /** Whatever stood here until now keeps its own place. */
  #turnTo({ place, draft, isNew, began, undecided }: KeptText<R>) {
    clearTimeout(this.#timer);
    underWork.delete(this.#place);
    this.#place = place;
    this.#empty = this.#kind.record.read({ id: draft.id });
    this.#tried = isNew ? began : undefined;
    const record = isNew ? undefined : (began ?? this.#empty);
    const fresh = { isSaving: false, wasSaved: false, saveError: undefined, isDoubled: false };
    this.#set({ ...fresh, record, draft, undecided });
    this.#keep();
    this.#saveLater();
  }

  /** A page that was left no longer has what lies there. */
  static #takeFrom(place: string) {
    const editor = underWork.get(place);
    if (!editor) return;
    clearTimeout(editor.#timer);
    underWork.delete(place);
    editor.#place = editor.#kept.placeFor(newId());
    editor.#set({ draft: editor.state.record ?? editor.#empty, saveError: undefined, isDoubled: false, undecided: [] });
  }

  get #savesItself() {
    const { isOut, hasChanges, canBeSaved, undecided } = this.state;
    return !isOut && hasChanges && canBeSaved && undecided.length === 0;
  }

  #saveLater() {
    clearTimeout(this.#timer);
    if (this.#savesItself && !this.state.saveError) this.#timer = setTimeout(() => void this.save(), pause);
  }

  #keep() {
    const { draft, record, hasChanges, undecided } = this.state;
    if (hasChanges) {
      underWork.set(this.#place, this);
      const facts = { isNew: !record, began: record ?? this.#tried, undecided, at: now() };
      this.#kept.keep({ place: this.#place, draft, ...facts });
    } else {
      underWork.delete(this.#place);
      this.#kept.forget(this.#place);
    }
  }

  /** What was left here of this text; for a new one, of any that is new. */
  #offer() {
    const { record, draft } = this.state;
    this.#offered = this.#kept
      .all()
      .filter(({ place }) => place !== this.#place && !underWork.get(place)?.isOpen)
      .find((kept) => (record ? kept.draft.id === record.id && !this.#isSame(kept.draft, draft) : kept.isNew));
    this.#set({ backup: this.#offered?.draft });
  }

  #stageOf(record: R) {
    const { isOut, stage = isOut } = this.#kind;
    return stage === 'always' ? stage : stage(record);
  }

  #isSame(one: R, other: R) {
    const { record } = this.#kind;
    return equal(record.body(one), record.body(other));
  }

  #set(changes: Partial<EditorState<R>>) {
    const next = { ...this.state, ...changes };
    const { draft, record } = next;
    this.state = {
      ...next,
      hasChanges: !this.#isSame(draft, record ?? this.#empty),
      canBeSaved: this.#kind.hasContent(draft),
      isOut: this.#kind.isOut === 'always' || (record !== undefined && this.#kind.isOut(record)),
    };
    this.#changed.send();
  }
}
