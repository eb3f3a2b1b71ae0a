/** Runs only the last of several quick calls, once they have stopped for a while. */
export class DebounceHelper {
  private timer: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly milliseconds: number) {}

  run(action: () => void) {
    this.cancel();
    this.timer = setTimeout(action, this.milliseconds);
  }

  cancel() {
    clearTimeout(this.timer);
  }
}
