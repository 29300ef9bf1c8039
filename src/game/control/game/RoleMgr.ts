import type { Node } from '../../../engine/index.ts';
import { Car } from '../../entity/Car.ts';
import { FactoryMgr } from '../../entity/FactoryMgr.ts';
import type { Figure } from '../../entity/Figure.ts';
import { Hero } from '../../entity/Hero.ts';

/** Shows the player's avatar or a companion in a container. If there is already a figure, changes that one. */
export class RoleMgr {
  private static _inst: RoleMgr | undefined;

  static get Inst(): RoleMgr {
    RoleMgr._inst ??= new RoleMgr();
    return RoleMgr._inst;
  }

  setPlayer(level: number, container: Node, stopAnimation = false): void {
    const car = findLastFigure(Car, container);
    if (car?.level === level) return;
    const shown = car ?? placeFigure(container, FactoryMgr.Inst.GetCar());
    this.ResetCarByLevel(shown, level, () => stopAnimation && shown.StopAni());
  }

  setHero(id: number, container: Node, stopAnimation = false): void {
    const hero = findLastFigure(Hero, container);
    if (hero?.heorId === id) return;
    const shown = hero ?? placeFigure(container, FactoryMgr.Inst.GetHero());
    this.ResetHeroById(shown, id, () => stopAnimation && shown.StopAni());
  }

  GetCarByLevel(level: number, onLoaded?: () => void): Car {
    return this.ResetCarByLevel(FactoryMgr.Inst.GetCar(), level, onLoaded);
  }

  GetHeroById(id: number, onLoaded?: () => void): Hero {
    return this.ResetHeroById(FactoryMgr.Inst.GetHero(), id, onLoaded);
  }

  ResetCarByLevel(car: Car, level: number, onLoaded?: () => void): Car {
    car.Reset(level, onLoaded);
    return car;
  }

  ResetHeroById(hero: Hero, id: number, onLoaded?: () => void): Hero {
    hero.Reset(id, onLoaded);
    return hero;
  }

  ReturnCar(car: Car): void {
    returnToPool(car);
  }

  ReturnHero(hero: Hero): void {
    returnToPool(hero);
  }
}

function findLastFigure<Kind extends Figure>(kind: new () => Kind, container: Node): Kind | undefined {
  return container.children.findLast((child): child is Kind => child instanceof kind);
}

function placeFigure<Kind extends Figure>(container: Node, figure: Kind): Kind {
  figure.position.set(container.width / 2, container.height);
  container.addChild(figure);
  return figure;
}

function returnToPool(figure: Figure): void {
  FactoryMgr.Inst.ReturnToPool(figure);
  figure.Dispose();
}
