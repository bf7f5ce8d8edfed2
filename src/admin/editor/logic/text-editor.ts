// A long text of the office while somebody writes it. What nobody outside sees yet is saved by itself; what is out already
// changes only when the writer says so. Until the server has it, every letter is kept on this device.
import type { ApiError } from '#core/model/api-error.ts';
import { lateEdit } from '#core/model/edits.ts';
import { equal } from '#core/model/equal.ts';
import { newId } from '#core/model/ids.ts';
import type { RecordType } from '#core/model/record.ts';
import type { ApiResult } from '#core/network/index.ts';
import type { KeyValueStore } from '#core/platform/key-value-store.ts';
import { Signal } from '#core/platform/phone.ts';

export interface Written<R> {
  readonly record: RecordType<R>;
  /** What is missing something cannot be saved. */
  readonly hasContent: (draft: R) => boolean;
  /** Whether people read it by now, or will by itself; "always" for what is in use as soon as it is saved. */
  readonly isOut: 'always' | ((record: R) => boolean);
  /** How far it is on its way to readers, where there is more than out or not. */
  readonly stage?: (record: R) => string;
  /** The name by which the server tells that such texts changed. */
  readonly table?: string;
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
}

/** A colleague changed the same: whoever writes decides, after having read so. */
const isDisputed = (error: ApiError | undefined) => error?.kind === 'server' && error.present !== undefined;

/** A pause of so many ms in the writing. */
const pause = 2500;

export class TextEditor<R extends { readonly id: string }> {
  state: EditorState<R>;
  readonly #kind: Written<R>;
  readonly #store: KeyValueStore;
  readonly #empty: R;
  readonly #changed = new Signal();
  #underWay: Promise<boolean> | undefined;
  #timer: ReturnType<typeof setTimeout> | undefined;

  /** @param id of what is there already; a new text without one */
  constructor(kind: Written<R>, store: KeyValueStore, id?: string) {
    this.#kind = kind;
    this.#store = store;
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
    };
    if (id) void this.load();
    else this.#set({ backup: this.#readBackup() });
  }

  readonly listen = (heard: () => void) => this.#changed.listen(heard);

  async load() {
    this.#set({ isLoading: true, loadError: undefined });
    const answer = await this.#kind.load(this.#empty.id);
    if (!answer.ok) return this.#set({ isLoading: false, loadError: answer.error });
    this.#set({ isLoading: false, record: answer.value, draft: answer.value });
    this.#set({ backup: this.#readBackup() });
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

  /** Somebody changed such texts: a colleague or the clock may have brought this one out. */
  async follow() {
    const { record } = this.state;
    if (record && !this.#underWay) await this.#look(record);
  }

  /** Other words come with the next save, so that nothing moves under the hands of whoever writes. */
  async #look(seen: R) {
    const { isOut, stage = isOut } = this.#kind;
    if (stage === 'always') return;
    const answer = await this.#kind.load(seen.id);
    if (answer.ok && this.state.record === seen && stage(answer.value) !== stage(seen)) this.#take(answer.value, seen);
  }

  restore() {
    const { backup } = this.state;
    this.#set({ backup: undefined });
    if (backup) this.edit(backup);
  }

  discard() {
    this.#set({ backup: undefined });
    this.#keep();
  }

  async #send(): Promise<boolean> {
    const { record, draft: sent, canBeSaved } = this.state;
    if (!canBeSaved) return false;
    this.#set({ isSaving: true, saveError: undefined });
    const answer = await this.#kind.save(record, sent);
    this.#set({ isSaving: false, ...(answer.ok ? { wasSaved: true } : { saveError: answer.error }) });
    if (!answer.ok) {
      // Perhaps because it came out meanwhile.
      if (record && answer.error.kind !== 'network') void this.#look(record);
      return false;
    }
    if (!record) void this.#store.remove(this.#backupName);
    this.#take(answer.value, sent);
    return true;
  }

  /** @param began how everything stood for whoever wrote on meanwhile */
  #take(record: R, began: R) {
    const { draft } = this.state;
    const merged = this.#isSame(draft, record) ? draft : lateEdit(this.#kind.record, draft, began, record);
    this.#set({ record, draft: merged });
    this.#keep();
    this.#saveLater();
  }

  #saveLater() {
    clearTimeout(this.#timer);
    const { isOut, hasChanges, canBeSaved, saveError } = this.state;
    if (!isOut && hasChanges && canBeSaved && !saveError) this.#timer = setTimeout(() => void this.save(), pause);
  }

  get #backupName() {
    return `${this.#kind.backups}.${this.state.record?.id ?? 'new'}`;
  }

  #keep() {
    const { draft, hasChanges } = this.state;
    const kept = hasChanges
      ? this.#store.setString(this.#backupName, JSON.stringify(this.#kind.record.toJson(draft)))
      : this.#store.remove(this.#backupName);
    // Without room on the device the text is still on the page.
    kept.catch(() => {});
  }

  #readBackup(): R | undefined {
    try {
      const backup = this.#kind.record.read(JSON.parse(this.#store.getString(this.#backupName) ?? ''));
      return this.#isSame(backup, this.state.draft) ? undefined : backup;
    } catch {}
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
