// Opening and emptying the store. First form.
export async function openLocalStore(): Promise<void> {}
export async function wipeLocalData(): Promise<void> {}
