import type { ILogger } from '../tools/log/Logger.ts';
import type { ServiceQuest } from './ServiceQuest.ts';

export type Service = (quest: ServiceQuest) => void;

/** The named services of all bundles, and the quests and answers that wait for the pump. */
export class MethodTree {
  private readonly methods = new Map<string, { service: Service; owner: string }>();
  private readonly quests: ServiceQuest[] = [];
  private readonly answers: { quest: ServiceQuest; value: unknown }[] = [];
  private readonly running = new Set<ServiceQuest>();
  private readonly logger: ILogger;

  constructor(logger: ILogger) {
    this.logger = logger;
  }

  hasMethod(alias: string): boolean {
    return this.methods.has(alias);
  }

  /** `owner` is the totem that answers for the service. */
  addMethod(alias: string, service: Service, owner: string): void {
    this.methods.set(alias, { service, owner });
  }

  removeMethod(alias: string, service: Service): void {
    if (this.methods.get(alias)?.service === service) this.methods.delete(alias);
  }

  getMethod(alias: string): Service | undefined {
    return this.methods.get(alias)?.service;
  }

  getMethodOwner(alias: string): string | undefined {
    return this.methods.get(alias)?.owner;
  }

  getOwnerMethods(owner: string): string[] {
    return [...this.methods].filter(([, method]) => method.owner === owner).map(([alias]) => alias);
  }

  /** A quest whose arguments all stand in a waiting one, too, says nothing new. */
  addQuest(quest: ServiceQuest): void {
    const known = this.quests.some((waiting) => quest.args.every((arg, i) => waiting.args[i] === arg));
    if (!known) this.quests.push(quest);
  }

  returnQuest(quest: ServiceQuest, value: unknown): void {
    this.answers.push({ quest, value });
  }

  isRunning(quest: ServiceQuest): boolean {
    return this.running.has(quest);
  }

  get queueLen(): number {
    return this.quests.length + this.answers.length;
  }

  /** One step of the pump: at most one quest and one answer. */
  nextQueue(): void {
    const quest = this.quests.shift();
    if (quest) {
      this.running.add(quest);
      const service = this.getMethod(quest.service);
      if (service) service(quest);
      else this.logger.error(`调用的函数未注册！[${quest.owner?.constructor.name}::${quest.service}]`);
    }
    const answer = this.answers.shift();
    if (answer) {
      this.running.delete(answer.quest);
      answer.quest.callback(answer.value);
      answer.quest.clear();
    }
  }
}
